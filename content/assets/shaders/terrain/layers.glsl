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

vec3 rockAt(vec3 at, vec3 n) {
  vec3 side = n * n;
#ifdef KW_QUALITY_LOW
  return texture(_Layer2, side.y > max(side.x, side.z) ? at.xz : side.x > side.z ? at.zy : at.xy).rgb;
#else
  side /= side.x + side.y + side.z;
  return side.y * texture(_Layer2, at.xz).rgb + side.x * texture(_Layer2, at.zy).rgb + side.z * texture(_Layer2, at.xy).rgb;
#endif
}

vec3 groundAlbedo(vec2 place, vec3 world, vec3 n) {
  vec4 weight = onLand(_GroundMap, place);
  // What lies flat on the land is drawn out into streaks where it is steep, unless it is blurred.
  float steep = 5 * smoothstep(0.8, 0.5, n.y);
  vec3 albedo = weight.r * _DiffuseRemapScale0.rgb * layer(0) + weight.g * _DiffuseRemapScale1.rgb * layer(1)
    + weight.b * _DiffuseRemapScale2.rgb * rockAt(world / _LayerRepeat.z, n) + weight.a * _DiffuseRemapScale3.rgb * layer(3);
  return albedo * onLand(_TintMap, place).rgb * (255.0 / 128.0);
}
#endif
