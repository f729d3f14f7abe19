#ifdef VELT_FRAGMENT
uniform sampler2D _SourceTex, _SourceTexLowMip;
uniform vec4 _Params;  // spread, most, threshold, half of it

// Nine pixels along a line; each tap lies between two.
vec3 blurred(vec2 uv, vec2 way) {
  way /= vec2(textureSize(_SourceTex, 0));
  return texture(_SourceTex, uv).rgb * 0.227027
    + (texture(_SourceTex, uv + way * 1.384615).rgb + texture(_SourceTex, uv - way * 1.384615).rgb) * 0.316216
    + (texture(_SourceTex, uv + way * 3.230769).rgb + texture(_SourceTex, uv - way * 3.230769).rgb) * 0.070270;
}

vec3 withWider(vec2 uv) {
#ifdef KW_BLOOM_HQ
  vec2 t = 0.5 / vec2(textureSize(_SourceTexLowMip, 0)), s = vec2(t.x, -t.y);
  vec3 wide = 0.25 * (texture(_SourceTexLowMip, uv - t) + texture(_SourceTexLowMip, uv + t) + texture(_SourceTexLowMip, uv + s) + texture(_SourceTexLowMip, uv - s)).rgb;
#else
  vec3 wide = texture(_SourceTexLowMip, uv).rgb;
#endif
  float share = _Params.x;
#ifdef KW_USE_AREA_BLOOM
  share = mix(share, _CutParms1.w, areaAt(uv));
#endif
  return mix(texture(_SourceTex, uv).rgb, wide, share);
}
#endif
