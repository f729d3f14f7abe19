#ifdef VELT_FRAGMENT
// The share of a colour that is brighter than a threshold, with a soft knee.
float above(vec3 c, float threshold, float knee) {
  float bright = max(c.r, max(c.g, c.b)), soft = clamp(bright - threshold + knee, 0, 2 * knee);
  return max(bright - threshold, soft * soft / (4 * knee + 0.0001)) / max(bright, 0.0001);
}

// Bright lights that are drawn out sideways: far, near them, and nearest.
uniform sampler2D _BloomPrefilterALF, _BloomDownsampledALF, _BloomUpsampledALF;
uniform vec4 _LensFlareParams1;

vec3 flaresAt(vec2 uv) {
  vec3 c = texture(_BloomPrefilterALF, uv).rgb * _LensFlareParams1.x;
#ifdef KW_ENABLE_BLOOMDOWNSAMPLE
  c += texture(_BloomDownsampledALF, uv).rgb * _LensFlareParams1.z;
#endif
#ifdef KW_ENABLE_BLOOMUPSAMPLE
  c += texture(_BloomUpsampledALF, uv).rgb * _LensFlareParams1.y;
#endif
  return c;
}

#ifdef KW_USE_AREA_BLOOM
uniform vec4 _CutParms1;  // how much of it, threshold, half of it, spread
uniform vec4 _CutParms2;  // middle and size of the ellipse
uniform float _CutBloomIntensity;

float areaAt(vec2 uv) { return _CutParms1.x * (1 - smoothstep(0.6, 1.0, length((uv * 2 - 1 - _CutParms2.xy) / max(_CutParms2.zw, 0.001)))); }
#endif
#endif
