// How bodies, and what they hold, come into view and leave it.
#ifdef VELT_FRAGMENT
#if defined KW_Creature_Clip_ON || defined KW_GHOST_ON
// Lets a share of the texels through, evenly spread.
void thin(float share) {
  const float order[16] = float[](0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5);
  ivec2 dot4 = ivec2(gl_FragCoord.xy) & 3;
  if (share * 16 <= order[dot4.y * 4 + dot4.x] + 0.5)
    discard;
}
#endif

#ifdef KW_DISSOLUTION_ON
float grain(vec3 p) {
  vec3 i = floor(p), f = smoothstep(0, 1, fract(p));
  vec4 at = vec4(0, 1, 57, 58) + dot(i, vec3(1, 57, 113));
  vec4 low = fract(sin(at) * 43758.5453), high = fract(sin(at + 113) * 43758.5453);
  vec4 c = mix(low, high, f.z);
  return mix(mix(c.x, c.y, f.x), mix(c.z, c.w, f.x), f.y);
}

// Below 0 where it has dissolved.
float leftAt(vec3 world) { return grain(world * 14) * 0.7 + grain(world * 37) * 0.3 - _Dissolution * 1.1 + 0.05; }
#endif
#endif
