// How ground takes the light, whatever mesh shows it. Its relief: slopes to the east and to the north, height of the ground before
// the sun in the east and in the west.

vec3 groundNormal(vec4 relief) {
  vec3 n = vec3(relief.x * 2 - 1, 0, relief.y * 2 - 1);
  n.y = sqrt(max(1 - dot(n, n), 0));
  return n;
}

#if defined(LIGHT) && defined(VELT_FRAGMENT)
uniform float _EnableSplash;

// Rings where drops fall, near the eye.
float splashesAt(vec3 world, float up) {
  vec2 at = world.xz * 3.5, cell = floor(at);
  float chance = fract(sin(dot(cell, vec2(12.99, 78.23))) * 4375.85), t = fract(_Time.y * 1.6 + chance);
  float ring = smoothstep(0.09, 0, abs(distance(at - cell, vec2(0.3 + 0.4 * chance, 0.5)) - 0.3 * t)) * (1 - t);
  return _EnableSplash * ring * smoothstep(0.8, 0.95, up) * clamp(1.2 - distance(world, _WorldSpaceCameraPos) * 0.06, 0, 1);
}

void finishGround(vec3 albedo, vec4 relief, vec3 world) {
  vec3 n = groundNormal(relief), view = normalize(_WorldSpaceCameraPos - world), sun = _MainLightPosition.xyz;
  float hill = sun.x > 0 ? relief.z : relief.w, sunny = smoothstep(hill - 0.04, hill + 0.04, sun.y);
  // Grass seen flat shines.
  float grazing = 1 - max(dot(n, view), 0), square = grazing * grazing;
  float sheen = max(square * square * grazing * (0.45 + 0.95 * dot(sun, view)), 0);
  vec3 light = skylightAt(n) + lamplightAt(world, n);
  // Wet ground is darker and mirrors the sky.
  albedo *= 1 - 0.4 * _EnableRain;
  light += vec3(0.35 * _EnableRain * square) * _MobileFogColor.rgb / max(albedo, 0.05);
#ifdef KW_CLOUD_SHADOWS
  light += 0.3 * splashesAt(world, n.y) * velt_AmbientSky.rgb / max(albedo, 0.05);
#endif
  finish(albedo, n, light, (1 + sheen) * sunny, world);
}
#endif
