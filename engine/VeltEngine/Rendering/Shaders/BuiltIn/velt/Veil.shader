# One colour that lets through what is behind it.
shader "Velt/Veil"  queue Transparent
properties {
  _Color color 1 1 1 0.3
}
include "velt/core.glsl"
pass "Veil" tag "Unlit" {
  state { cull Off  zwrite off  blend SourceAlpha OneMinusSourceAlpha, One OneMinusSourceAlpha }
  vertex   { void main() { gl_Position = velt_ObjectToClip(velt_Position); } }
  fragment { layout(location = 0) out vec4 color; void main() { color = _Color; } }
}
