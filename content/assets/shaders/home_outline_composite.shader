shader "Farshore/PPS/CompositeHomePostOutline"
include "velt/core.glsl"
pass "Shine" {
  state { cull Off  ztest Always  zwrite off  blend SourceAlpha OneMinusSourceAlpha }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _OutlineRT, OutlineBlurRT;
    uniform float _HomeOutlineIntensity;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec4 around = texture(OutlineBlurRT, uv);
      color = vec4(around.rgb / max(around.a, 0.01), clamp(around.a * _HomeOutlineIntensity, 0, 1) * (1 - texture(_OutlineRT, uv).a));
    }
  }
}
