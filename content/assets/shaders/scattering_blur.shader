# Takes the noise out of the shafts.
shader "Farshore/PPS/ScatteringShadow Blur"
include "velt/core.glsl"
pass "Blur" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _Scattering;
    uniform vec4 _lightScatterParam2;  // width is the first
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec2 t = _lightScatterParam2.x * 0.3 / vec2(textureSize(_Scattering, 0));
      float sum = 0;
      for (int i = 0; i < 9; i++)
        sum += texture(_Scattering, uv + t * vec2(i % 3 - 1, i / 3 - 1)).r;
      color = vec4(sum / 9);
    }
  }
}
