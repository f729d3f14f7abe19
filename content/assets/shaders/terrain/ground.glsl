// How ground takes the light, whatever mesh shows it. Its relief: slopes to the east and to the north, height of the ground before
// the sun in the east and in the west.

vec3 groundNormal(vec4 relief) {
  vec3 n = vec3(relief.x * 2 - 1, 0, relief.y * 2 - 1);
  n.y = sqrt(max(1 - dot(n, n), 0));
  return n;
}

#if defined(LIGHT) && defined(VELT_FRAGMENT)
#ifndef KW_QUALITY_LOW
uniform sampler2D _NoiseNormalMap;  // where water gathers
uniform float _NoiseNormaTiling, _NoiseNormaIntensity, _NormalBlendMin, _NormalBlendMax, _NormalBlendIntensity;
#endif

void finishGround(vec3 albedo, vec4 relief, vec3 world) {
  vec3 n = groundNormal(relief), view = normalize(_WorldSpaceCameraPos - world), sun = _MainLightPosition.xyz;
  float hill = sun.x > 0 ? relief.z : relief.w, sunny = smoothstep(hill - 0.04, hill + 0.04, sun.y);
  // Grass seen flat shines.
  float grazing = 1 - max(dot(n, view), 0), square = grazing * grazing;
  float sheen = max(square * square * grazing * (0.45 + 0.95 * dot(sun, view)), 0);
  vec3 light = skylightAt(n) + lamplightAt(world, n);
  // Wet ground is darker and mirrors the sky.
  albedo *= 1 - 0.4 * _EnableRain;
  float mirrored = 0.35 * square;
#ifndef KW_QUALITY_LOW
  if (_EnablePostRain > 0) {
    float level = smoothstep(_NormalBlendMin, _NormalBlendMax, n.y) * _NormalBlendIntensity, near = clamp(1.1 - 0.06 * distance(world, _WorldSpaceCameraPos), 0, 1);
    float puddle = level * _NoiseNormaIntensity * smoothstep(0.56, 0.62, texture(_NoiseNormalMap, world.xz / (4 * _NoiseNormaTiling)).r);
    albedo *= mix(vec3(1), vec3(0.42, 0.47, 0.6), min(puddle, 1) * _EnableRain);
    // Drops that strike it throw back the light of the sky.
    mirrored = mix(mirrored, 0.2 + 0.62 * square * grazing, min(puddle, 1)) + max(dot(ringsAt(world.xz), view.xz), 0) * level * near * (0.15 + 0.5 * puddle);
  }
#endif
  light += _EnableRain * mirrored * _MobileFogColor.rgb / max(albedo, 0.005);
  finish(albedo, n, light, (1 + sheen) * sunny, world);
}
#endif
