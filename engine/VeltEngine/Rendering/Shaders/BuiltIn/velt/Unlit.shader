shader "Velt/Unlit"
properties {
  _MainTex texture2D white
  _Color   color 1 1 1 1
}
include "velt/core.glsl"
pass "Unlit" tag "Unlit" {
  vertex   { out vec2 uv; out vec4 tint; void main() { uv = velt_UV0.xy * _MainTex_ST.xy + _MainTex_ST.zw; tint = velt_Color; gl_Position = velt_ObjectToClip(velt_Position); } }
  fragment { in vec2 uv; in vec4 tint; layout(location = 0) out vec4 color; void main() { color = texture(_MainTex, uv) * _Color * tint; } }
}
