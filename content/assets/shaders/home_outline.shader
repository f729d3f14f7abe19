# A soft shine round what is chosen in a home.
shader "Farshore/PPS/HomeOutlineBlur"
include "velt/core.glsl"
pass "Blur" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _OutlineRT;
    uniform float _HomeOutlineWidth;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec2 t = _HomeOutlineWidth / vec2(textureSize(_OutlineRT, 0));
      color = 0.25 * texture(_OutlineRT, uv);
      for (int i = 0; i < 8; i++)
        color += 0.09375 * texture(_OutlineRT, uv + t * (1 + i % 2) * vec2(cos(i * 0.7854), sin(i * 0.7854)));
    }
  }
}
