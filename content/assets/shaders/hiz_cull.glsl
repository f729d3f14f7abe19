// Whether a box lies wholly behind the picture that the map of depths was made of. What is outside of that picture counts as seen.

uniform sampler2D _HizMap;
uniform mat4 _HizCameraMatrixVP;
uniform vec4 _HizMapSize;   // width, height, levels
uniform float _HizDepthBias;

// The farthest depth in a part of the picture.
float hizDepthUnder(vec2 from, vec2 to) {
  vec2 first = clamp(from * 0.5 + 0.5, 0, 1) * _HizMapSize.xy, last = clamp(to * 0.5 + 0.5, 0, 1) * _HizMapSize.xy;
  // On this level the box touches at most four texels each way.
  vec2 side = last - first;
  int level = clamp(int(ceil(log2(max(max(side.x, side.y) / 3, 1)))), 0, int(_HizMapSize.z) - 1);
  // Mesa answers textureSize for the level of one thread only.
  ivec2 most = (ivec2(_HizMapSize.xy) >> level) - 1, a = min(ivec2(first) >> level, most), b = min(ivec2(last) >> level, most);
  float depth = 0;
  for (int y = a.y; y <= b.y; y++)
    for (int x = a.x; x <= b.x; x++)
      depth = max(depth, texelFetch(_HizMap, ivec2(x, y), level).r);
  return depth;
}

bool hizHides(vec3 low, vec3 high) {
  vec3 from = vec3(1), to = vec3(-1);
  for (int i = 0; i < 8; i++) {
    vec4 p = _HizCameraMatrixVP * vec4(mix(low, high, vec3(i & 1, i >> 1 & 1, i >> 2)), 1);
    if (p.w <= 0 || p.z <= -p.w) return false;   // reaches behind the camera
    from = i == 0 ? p.xyz / p.w : min(from, p.xyz / p.w);
    to = i == 0 ? p.xyz / p.w : max(to, p.xyz / p.w);
  }
  if (any(greaterThanEqual(from.xy, vec2(1))) || any(lessThanEqual(to.xy, vec2(-1)))) return false;
  return from.z * 0.5 + 0.5 > hizDepthUnder(from.xy, to.xy) + _HizDepthBias;
}

// The same from the sun, where what lies partly outside of the picture counts as seen.
bool hizShadowHides(vec3 low, vec3 high) {
  vec3 from = vec3(2), to = vec3(-2);
  for (int i = 0; i < 8; i++) {
    vec3 p = (_HizCameraMatrixVP * vec4(mix(low, high, vec3(i & 1, i >> 1 & 1, i >> 2)), 1)).xyz;
    from = min(from, p);
    to = max(to, p);
  }
  return all(greaterThan(from.xy, vec2(-1))) && all(lessThan(to.xy, vec2(1))) && from.z * 0.5 + 0.5 > hizDepthUnder(from.xy, to.xy) + _HizDepthBias;
}
