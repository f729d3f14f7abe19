shader "Farshore/Sampling"
include "velt/core.glsl"
pass "Half" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec2 t = 0.5 / vec2(textureSize(_SourceTex, 0));
      color = 0.25 * (texture(_SourceTex, uv - t) + texture(_SourceTex, uv + t) + texture(_SourceTex, uv + vec2(t.x, -t.y)) + texture(_SourceTex, uv + vec2(-t.x, t.y)));
    }
  }
}
