shader "Velt/Error"
include "velt/core.glsl"
pass "Error" tag "Unlit" {
  state { cull Off }
  vertex   { void main() { gl_Position = velt_ObjectToClip(velt_Position); } }
  fragment { layout(location = 0) out vec4 color; void main() { color = vec4(1, 0, 1, 1); } }
}
