shader "Farshore/PPS/Planar Reflection"
include "velt/core.glsl"
pass "Soften" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _CurrentTex;
    uniform float _BlurRadius;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec2 t = 0.5 * _BlurRadius / vec2(textureSize(_CurrentTex, 0));
      color = 0.25 * (texture(_CurrentTex, uv - t) + texture(_CurrentTex, uv + t) + texture(_CurrentTex, uv + vec2(t.x, -t.y)) + texture(_CurrentTex, uv + vec2(-t.x, t.y)));
    }
  }
}
