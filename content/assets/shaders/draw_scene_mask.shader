shader "Farshore/DrawSceneMask"
include "velt/core.glsl"
pass "Draw" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() { color = vec4(texture(_SourceTex, uv).rgb, 1); }
  }
}
