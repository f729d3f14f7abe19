shader "Velt/Lines"  queue Transparent
include "velt/core.glsl"
pass "Lines" tag "Unlit" {
  state { cull Off  ztest Always  zwrite off  blend SourceAlpha OneMinusSourceAlpha, One OneMinusSourceAlpha }
  vertex   { out vec4 tint; void main() { tint = velt_Color; gl_Position = velt_WorldToClip(velt_Position); } }
  fragment { in vec4 tint; layout(location = 0) out vec4 color; void main() { color = tint; } }
}
