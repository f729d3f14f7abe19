# Clouds over a land that is not wholly known yet. They part over open regions, and dissolve in the end.
shader "Farshore/MapClouds"  queue Transparent
properties {
  _MainTex          texture2D white
  _GreyScaleMap     texture2D black
  _UnlockPointX     float 0
  _UnlockPointY     float 0
  _UnlockBeginRange float 0
  _UnlockOverRange  float 0
  _DissolveValue    float 0
}
include "velt/core.glsl"
include "velt/ui.glsl"
pass "UI" tag "Unlit" {
  state { cull Off  ztest Always  zwrite off  blend SourceAlpha OneMinusSourceAlpha, One OneMinusSourceAlpha }
  vertex { void main() { velt_UiVertex(); } }
  fragment {
    layout(location = 0) out vec4 color;
    void main() {
      color = texture(_MainTex, velt_Uv0.xy) * velt_Tint;
      vec4 regions = texture(_GreyScaleMap, velt_Uv0.xy);
      float opened = smoothstep(_UnlockOverRange * 1.5, _UnlockBeginRange * 1.5 - 0.2, distance(velt_Uv0.xy, vec2(_UnlockPointX, _UnlockPointY)));
      color.a *= clamp(regions.r + regions.g * (1 - opened), 0, 1) * smoothstep(_DissolveValue - 0.2, _DissolveValue, color.r * 0.8 + 0.2 - step(1, _DissolveValue));
    }
  }
}
