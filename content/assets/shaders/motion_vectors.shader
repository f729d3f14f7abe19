# How far the land has moved on the screen since the last frame, because the camera did, and how well that is known.
shader "Farshore/PPS/MotionVectors"
include "velt/core.glsl"
pass "MotionVectorsCamera" {
  state { cull Off  ztest Always  zwrite off }
  vertex {
    uniform mat4 _TAA_ToPrevious;
    out vec4 before;           // where the far end of depth was on the last picture
    flat out vec4 beforeByDepth;
    void main() {
      before = _TAA_ToPrevious * vec4(velt_Position.xy, -1, 1);
      beforeByDepth = _TAA_ToPrevious[2] * 2;
      gl_Position = vec4(velt_Position.xy, 0, 1);
    }
  }
  fragment {
    uniform sampler2D _CameraDepthTexture;
    in vec4 before;
    flat in vec4 beforeByDepth;
    layout(location = 0) out vec4 color;
    layout(location = 1) out vec4 known;
    void main() {
      vec4 then = before + beforeByDepth * texelFetch(_CameraDepthTexture, ivec2(gl_FragCoord.xy), 0).r;
      vec2 here = gl_FragCoord.xy / vec2(textureSize(_CameraDepthTexture, 0));
      color = vec4(here - (then.xy / then.w * 0.5 + 0.5), 0, 0);
      known = vec4(1);
    }
  }
}
# Plants sway a little, nobody knows which way. They have left their mark beside the depth.
pass "Plants" {
  state { cull Off  ztest Always  zwrite off  stencil ref=2 read=2 comp=Equal }
  vertex   { void main() { gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment { layout(location = 0) out vec4 known; void main() { known = vec4(0.9); } }
}
