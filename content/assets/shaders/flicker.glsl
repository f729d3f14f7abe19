// Where patterns lie on the screen while it flickers.
#ifdef VELT_FRAGMENT
uniform vec4 _GlobalParms;  // least light of white, softness of its edge, turned round, with patterns
uniform vec4 _Toggle;       // warp and sky run round a point; how far the warp reaches

vec2 placed(vec2 uv, float isPolar, vec4 ring, vec4 tiling) {
  vec2 d = uv - 0.5 - ring.xy;
  d.x *= _ScreenParams.x / _ScreenParams.y;
  vec2 from = isPolar > 0 ? vec2(atan(d.y, d.x) * 0.15915494 + 0.5, length(d) * 2) + ring.zw * _Time.y : uv;
  return from * tiling.xy + tiling.zw;
}
#endif
