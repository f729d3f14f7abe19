# The picture of a land. On a round map only what lies in the circle shows; fog lies where regions are hidden.
shader "Farshore/Map"  queue Transparent
properties {
  _MainTex          texture2D white
  _GreyScaleMap     texture2D black  # hidden, opening and open regions, and where the land is
  _GreyScaleBound   vector 0 0 1 1   # which part of the picture the regions cover
  _Round            float 0
  _Fog              float 0          # draws the fog alone
  _UnlockPointX     float 0
  _UnlockPointY     float 0
  _UnlockBeginRange float 0
  _UnlockOverRange  float 0
}
include "velt/core.glsl"
include "velt/ui.glsl"
pass "UI" tag "Unlit" {
  state { cull Off  ztest Always  zwrite off  blend SourceAlpha OneMinusSourceAlpha, One OneMinusSourceAlpha }
  vertex {
    out vec2 place;
    void main() {
      velt_UiVertex();
      place = velt_Position.xy;
    }
  }
  fragment {
    in vec2 place;
    layout(location = 0) out vec4 color;
    void main() {
      color = texture(_MainTex, velt_Uv0.xy) * velt_Tint;
      if (_Round > 0) {
        vec2 radius = (velt_ClipRect.zw - velt_ClipRect.xy) * 0.5;
        float far = length((place - velt_ClipRect.xy - radius) / radius);
        color.a *= 1 - smoothstep(1 - 1.5 * fwidth(far), 1, far);
      }
      if (_Fog > 0) {
        vec2 at = (velt_Uv0.xy - _GreyScaleBound.xy) / _GreyScaleBound.zw;
        vec4 regions = texture(_GreyScaleMap, at);
        float opened = smoothstep(_UnlockOverRange * 1.5, _UnlockBeginRange * 1.5 - 0.2, distance(at, vec2(_UnlockPointX, _UnlockPointY)));
        float grey = dot(color.rgb, vec3(0.2126, 0.7152, 0.0722));
        color = vec4(mix(vec3(grey), vec3(0.87, 0.83, 0.75), 0.75), color.a * regions.a * clamp(regions.r + regions.g * (1 - opened), 0, 1));
      }
    }
  }
}
