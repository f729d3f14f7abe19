// What ground is made of. Places are metres on the land; the outer samples of maps lie on its edges.

vec4 onLand(sampler2D map, vec2 place) {
  vec2 size = vec2(textureSize(map, 0));
  return texture(map, (place / _LandSize.xy * (size - 1) + 0.5) / size);
}

#ifdef VELT_FRAGMENT
#ifdef KW_FAR_GROUND
// Where a pixel covers whole repeats, only rock is large enough to be seen.
#define layer(i) _LayerColor##i.rgb
#else
#define layer(i) texture(_Layer##i, place / _LayerRepeat[i], steep).rgb
#endif

#if defined(KW_USING_GLOBAL_TERRAIN_CLIFF) && !defined(KW_QUALITY_LOW)
// Cliffs have a rock of their own, finer from near. Its sizes are in hundredths of metres.
uniform sampler2D _Global_CliffMap;
uniform float _Global_Cliff_Scale_Near, _Global_Cliff_Scale_Far, _Global_Cliff_Fade_Distance, _Global_Cliff_Fade_Contrast;

vec3 rockAt(vec3 world, vec3 n) {
  vec3 side = n * n, near = world * (100 / _Global_Cliff_Scale_Near), far = world * (100 / _Global_Cliff_Scale_Far);
  side /= side.x + side.y + side.z;
  float away = clamp((100 * distance(world, _WorldSpaceCameraPos) / _Global_Cliff_Fade_Distance - 0.5) * _Global_Cliff_Fade_Contrast + 0.5, 0, 1);
  return side.y * mix(texture(_Global_CliffMap, near.xz).rgb, texture(_Global_CliffMap, far.xz).rgb, away) + side.x * mix(texture(_Global_CliffMap, near.zy).rgb, texture(_Global_CliffMap, far.zy).rgb, away)
    + side.z * mix(texture(_Global_CliffMap, near.xy).rgb, texture(_Global_CliffMap, far.xy).rgb, away);
}
#else
vec3 rockAt(vec3 world, vec3 n) {
  vec3 side = n * n, at = world / _LayerRepeat.z;
#ifdef KW_QUALITY_LOW
  return texture(_Layer2, side.y > max(side.x, side.z) ? at.xz : side.x > side.z ? at.zy : at.xy).rgb;
#else
  side /= side.x + side.y + side.z;
  return side.y * texture(_Layer2, at.xz).rgb + side.x * texture(_Layer2, at.zy).rgb + side.z * texture(_Layer2, at.xy).rgb;
#endif
}
#endif

vec3 groundAlbedo(vec2 place, vec3 world, vec3 n) {
  vec4 weight = onLand(_GroundMap, place);
  // What lies flat on the land is drawn out into streaks where it is steep, unless it is blurred.
  float steep = 5 * smoothstep(0.8, 0.5, n.y);
  vec3 albedo = weight.r * _DiffuseRemapScale0.rgb * layer(0) + weight.g * _DiffuseRemapScale1.rgb * layer(1)
    + weight.b * _DiffuseRemapScale2.rgb * rockAt(world, n) + weight.a * _DiffuseRemapScale3.rgb * layer(3);
  return albedo * onLand(_TintMap, place).rgb * (255.0 / 128.0);
}
#endif
