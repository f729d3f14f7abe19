#ifdef VELT_FRAGMENT
uniform sampler2D _SourceTex, _CameraDepthTexture;
uniform mat4 _ToPrevious;
uniform float _Intensity, _Clamp;

vec3 drawnOut(vec2 uv, int points) {
  vec4 then = _ToPrevious * vec4(vec3(uv, texture(_CameraDepthTexture, uv).r) * 2 - 1, 1);
  vec2 way = (uv - (then.xy / then.w * 0.5 + 0.5)) * _Intensity;
  way *= min(1, _Clamp / max(length(way), 1e-5));
  vec3 sum = vec3(0);
  for (int i = 0; i < points; i++)
    sum += texture(_SourceTex, uv + way * ((i + 0.5) / points - 0.5)).rgb;
  return sum / points;
}
#endif
