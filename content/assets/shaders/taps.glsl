#ifdef VELT_FRAGMENT
uniform vec4 _SampleOffsets[32], _TintColor;  // x, y, weight
uniform float _SampleCount;

vec3 blurredAlong(sampler2D from, vec2 uv) {
  vec3 sum = vec3(0);
  for (int i = 0; i < int(_SampleCount); i++)
    sum += texture(from, uv + _SampleOffsets[i].xy).rgb * _SampleOffsets[i].z;
  return sum * _TintColor.rgb;
}
#endif
