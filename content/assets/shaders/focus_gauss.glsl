#ifdef VELT_FRAGMENT
uniform sampler2D _FullCoCTexture, _HalfCoCTexture, _SourceInput;
uniform vec4 _CoCParams;

// What is sharp itself doesn't run into its surroundings.
vec3 softened(vec2 uv, vec2 way) {
  way *= (0.5 + _CoCParams.z) / vec2(textureSize(_SourceInput, 0));
  float all = 0.0001;
  vec3 sum = texture(_SourceInput, uv).rgb * all;
  for (int i = -4; i <= 4; i++) {
    vec2 at = uv + way * i;
    float weight = exp(-0.12 * i * i) * texture(_HalfCoCTexture, at).r;
    sum += texture(_SourceInput, at).rgb * weight;
    all += weight;
  }
  return sum / all;
}
#endif
