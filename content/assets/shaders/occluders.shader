# What stands before the sun.
shader "Farshore/PPS/Occluders"
keywords { _ONLYPLAYER }
include "velt/core.glsl"
pass "Things" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _CameraDepthTexture;
    uniform vec4 _lightScatterParam2;  // as shares of what counts as near: from where on, and up to where
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      float depth = texture(_CameraDepthTexture, uv).r, far = 1 / (depth * _ZBufferParams.z + _ZBufferParams.w);
      float thing = 1 - step(1, depth);
#ifdef KW_ONLYPLAYER
      const float near = 40;
      thing *= step(_lightScatterParam2.y * near, far) * (1 - smoothstep(0.8, 1, far / max(_lightScatterParam2.z * near, 0.1)));
#endif
      color = vec4(thing);
    }
  }
}
