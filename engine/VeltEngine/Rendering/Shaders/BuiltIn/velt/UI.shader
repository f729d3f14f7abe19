shader "Velt/UI"  queue Transparent
properties {
  _MainTex  texture2D white
  _AlphaTex texture2D white   # alpha of pictures that are stored without
}
include "velt/core.glsl"
include "velt/ui.glsl"
pass "UI" tag "Unlit" {
  state { cull Off  ztest Always  zwrite off  blend SourceAlpha OneMinusSourceAlpha, One OneMinusSourceAlpha }
  vertex   { void main() { velt_UiVertex(); } }
  fragment {
    layout(location = 0) out vec4 color;
    void main() {
      color = texture(_MainTex, velt_Uv0.xy) * velt_Tint;
      color.a *= texture(_AlphaTex, velt_Uv0.xy).r;
    }
  }
}
