# A blurred picture of the game for windows that cover it.
shader "Farshore/UI/SceneMask"
include "velt/core.glsl"
pass "Copy" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() { color = texture(_SourceTex, uv); }
  }
}
pass "Blur" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex;
    uniform vec4 _BlurOffset, _TintColor;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec3 c = 0.227 * texture(_SourceTex, uv).rgb;
      c += 0.316 * (texture(_SourceTex, uv + 1.385 * _BlurOffset.xy).rgb + texture(_SourceTex, uv - 1.385 * _BlurOffset.xy).rgb);
      c += 0.0705 * (texture(_SourceTex, uv + 3.231 * _BlurOffset.xy).rgb + texture(_SourceTex, uv - 3.231 * _BlurOffset.xy).rgb);
      // The colour comes with one of the two ways that are blurred.
      color = vec4(_BlurOffset.y > 0 ? c * _TintColor.rgb : c, 1);
    }
  }
}
