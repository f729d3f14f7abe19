# Tints of the upper and lower edge, and what shines in from the sides.
shader "Farshore/PPS/Vignette"
include "velt/core.glsl"
pass "Edges" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform vec4 _TopColor, _BottomColor, _ScreenRimColor, _VignetteParams;
    uniform vec4 _A2GParams0;  // turn, angle to the sun, strength
    uniform vec4 _A2GParams1;  // reach of the upper and the lower tint
    uniform vec4 _A2GParams2;  // where they begin, how steeply they grow
    uniform vec4 _A2GParams3;  // how much they turn, reach of the left and the right side
    in vec2 uv;
    layout(location = 0) out vec4 color;

    float tint(float y, float reach, float wrap, float steep) { return pow(clamp((y - 1 + reach) / max(reach - wrap * reach, 0.01), 0, 1), max(steep, 0.1)); }

    void main() {
      float slant = (uv.x - 0.5) * _A2GParams0.x;
      float top = tint(uv.y + slant * _A2GParams3.x, _A2GParams1.x, _A2GParams2.x, _A2GParams2.z) * _TopColor.a * _A2GParams0.z;
      float bottom = tint(1 - uv.y - slant * _A2GParams3.y, _A2GParams1.y, _A2GParams2.y, _A2GParams2.w) * _BottomColor.a * _A2GParams0.z;
      vec2 off = abs(_A2GParams3.zw);
      vec2 side = smoothstep(vec2(0.25), vec2(0), vec2(uv.x, 1 - uv.x) + min(off, 1 - off) * 0.1);
      // The world shows through.
      float rim = 0.4 * max(side.x, side.y) * clamp(_ScreenRimColor.a, 0, 1) * clamp(max(_ScreenRimColor.r, max(_ScreenRimColor.g, _ScreenRimColor.b)), 0, 1);
      float all = top + bottom + rim;
      color = vec4((_TopColor.rgb * top + _BottomColor.rgb * bottom + min(_ScreenRimColor.rgb, 1) * rim) / max(all, 0.001), clamp(all, 0, 1));
    }
  }
}
