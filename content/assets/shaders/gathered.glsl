// For pictures that are put together from several frames.

// Brightness, and how it leans between two pairs of colours: there edges are found best.
vec3 toOpponents(vec3 c) { return vec3(0.25 * c.r + 0.5 * c.g + 0.25 * c.b, 0.5 * c.r - 0.5 * c.b, -0.25 * c.r + 0.5 * c.g - 0.25 * c.b); }
vec3 fromOpponents(vec3 c) { return vec3(c.x + c.y - c.z, c.x + c.z, c.x - c.y - c.z); }

// What shines counts less, or single bright dots would flicker. White stays white.
vec3 dimmed(vec3 c) { return 2 * c / (1 + max(c.r, max(c.g, c.b))); }
vec3 undimmed(vec3 c) { return c / max(2 - max(c.r, max(c.g, c.b)), 0.001); }

// Between four times four texels, in five looks.
vec4 sharpSample(sampler2D picture, vec2 uv, vec2 size) {
  vec2 at = uv * size, middle = floor(at - 0.5) + 0.5, f = at - middle;
  vec2 w0 = f * (-0.5 + f * (1 - 0.5 * f)), w1 = 1 + f * f * (-2.5 + 1.5 * f), w2 = f * (0.5 + f * (2 - 1.5 * f)), w3 = f * f * (-0.5 + 0.5 * f), w12 = w1 + w2;
  vec2 p0 = (middle - 1) / size, p12 = (middle + w2 / w12) / size, p3 = (middle + 2) / size;
  vec4 sum = textureLod(picture, vec2(p12.x, p0.y), 0) * (w12.x * w0.y) + textureLod(picture, vec2(p0.x, p12.y), 0) * (w0.x * w12.y) + textureLod(picture, p12, 0) * (w12.x * w12.y)
    + textureLod(picture, vec2(p3.x, p12.y), 0) * (w3.x * w12.y) + textureLod(picture, vec2(p12.x, p3.y), 0) * (w12.x * w3.y);
  return max(sum / (w12.x * w0.y + w0.x * w12.y + w12.x * w12.y + w3.x * w12.y + w12.x * w3.y), 0);
}
