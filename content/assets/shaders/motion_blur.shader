# Draws the picture out where the camera moves. Each pass takes more points than the one before.
shader "Farshore/PPS/MotionBlur"
include "velt/core.glsl"
include "shaders/motion_blur.glsl"
pass "Low" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment { in vec2 uv; layout(location = 0) out vec4 color; void main() { color = vec4(drawnOut(uv, 4), 1); } }
}
pass "Medium" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment { in vec2 uv; layout(location = 0) out vec4 color; void main() { color = vec4(drawnOut(uv, 6), 1); } }
}
pass "High" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment { in vec2 uv; layout(location = 0) out vec4 color; void main() { color = vec4(drawnOut(uv, 8), 1); } }
}
