# Draws the picture out from a point.
shader "Farshore/PPS/RadialBlur"
include "velt/core.glsl"
pass "Blur" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex;
    uniform vec4 _RadialBlurPrams;  // strength, reach, brightness, mask
    uniform vec4 _RadialMaskParms, _RadialViewPos, _RadialGlitch;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec2 way = uv - _RadialViewPos.xy;
      float kind = _RadialBlurPrams.w, far = kind < 0.5 ? 1 : kind < 1.5 || kind > 3.5 ? length(way) : kind < 2.5 ? abs(way.x) : abs(way.y);
      float share = clamp((far - _RadialMaskParms.x) / max(_RadialMaskParms.y - _RadialMaskParms.x, 0.001), 0, 1) * _RadialBlurPrams.x;
      if (_RadialGlitch.x > 0)
        way.x += _RadialGlitch.x * 10 * (fract(sin(floor(uv.y * _RadialGlitch.y * 0.1) + floor(_Time.y * 20)) * 43758.5) - 0.5);
      vec3 clear = texture(_SourceTex, uv).rgb, sum = vec3(0);
      for (int i = 0; i < 8; i++)
        sum += texture(_SourceTex, uv - way * _RadialBlurPrams.y * (i / 8.0) * 0.5).rgb;
      color = vec4(mix(clear, sum * (0.125 * (0.67 + _RadialBlurPrams.z)), share), 1);
    }
  }
}
