# Takes the noise out of the shade in the air.
shader "Farshore/PPS/Shadow Blur"
include "velt/core.glsl"
pass "Blur" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _VolumetricShadow;
    uniform vec4 _VolumetricShadowParam2;  // width is the third
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec2 t = _VolumetricShadowParam2.z * 0.3 / vec2(textureSize(_VolumetricShadow, 0));
      float sum = 0;
      for (int i = 0; i < 9; i++)
        sum += texture(_VolumetricShadow, uv + t * vec2(i % 3 - 1, i / 3 - 1)).r;
      color = vec4(sum / 9);
    }
  }
}
