shader "Farshore/ShadowASM"
include "velt/core.glsl"
pass "ComputeDEM" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2DArray _ASMShadowDepthTexture;
    uniform vec4 _ASMMiscData;  // a texel, the square, texels round each place in which to look
    in vec2 uv;
    layout(location = 0) out vec4 color;
    // What stands nearest to the sun.
    void main() {
      float nearest = 1;
      for (int y = -2; y <= 2; y++)
        for (int x = -2; x <= 2; x++)
          nearest = min(nearest, textureLod(_ASMShadowDepthTexture, vec3(uv + vec2(x, y) * 0.5 * _ASMMiscData.w * _ASMMiscData.xy, _ASMMiscData.z), 0).r);
      color = vec4(nearest);
    }
  }
}
