# Darkens the picture but for a hole, whose middle and half sizes are in the units of what the mask lies in.
shader "Farshore/GuideMask"  queue Transparent
properties {
  _Center   vector 0 0 0 0
  _SliderX  float 0
  _SliderY  float 0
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
      vec2 beside = abs(place - _Center.xy) - vec2(_SliderX, _SliderY);
      color = vec4(velt_Tint.rgb, velt_Tint.a * smoothstep(0, 6, max(beside.x, beside.y)));
    }
  }
}
