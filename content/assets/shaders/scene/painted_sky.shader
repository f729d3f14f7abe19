# The painted sky of a dream, in the style that its space gives it.
shader "Farshore/Scene/PaintedSky"  queue Geometry+400
properties {
  _MainTex texture2D white  _MainColor color 1 1 1 1  _BalanceColor color 1 1 1 1  _HueShift float 0  _Desaturation float 0  _BalanceWeight float 0.035
  _VerticalColorTop color 0 0 0 0  _VerticalColorBottom color 0 0 0 0  _CircleColorInnside color 0 0 0 0  _CircleColorOutside color 0 0 0 0
  Sky_Color color 1 1 1 1  Horizon_Color_High color 1 1 1 1   # tints of the top and of the horizon
  _VerticalParms1 vector 0 1 0 0  _CirclePrams1 vector 0.5 0.5 0.5 1
}
include "velt/core.glsl"
pass "Sky" tag "Forward" {
  // A little before the far plane, where the real sky would cover it.
  state { cull Off }
  vertex { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = velt_ObjectToClip(velt_Position).xyww * vec4(1, 1, 0.99999, 1); } }
  fragment {
    in vec2 uv;
    layout(location = 0) out vec4 color;
    // Where solid things are lit later, it takes no light.
    layout(location = 1) out vec4 surface;
    layout(location = 2) out vec4 facing;
    void main() {
      surface = facing = vec4(0);
      vec3 c = texture(_MainTex, uv).rgb * _MainColor.rgb * mix(Horizon_Color_High.rgb, Sky_Color.rgb, smoothstep(0.4, 0.9, uv.y));
      float turn = _HueShift * 6.2831853, gray = dot(c, vec3(0.3, 0.59, 0.11));
      vec3 axis = vec3(0.57735);
      c = c * cos(turn) + cross(axis, c) * sin(turn) + axis * dot(axis, c) * (1 - cos(turn));
      c = mix(mix(c, vec3(gray), clamp(_Desaturation, 0, 1)), _BalanceColor.rgb, clamp(_BalanceWeight, 0, 1));
      vec4 band = mix(_VerticalColorBottom, _VerticalColorTop, smoothstep(_VerticalParms1.x, max(_VerticalParms1.y, _VerticalParms1.x + 0.001), uv.y));
      vec4 round = mix(_CircleColorInnside, _CircleColorOutside, smoothstep(0, max(_CirclePrams1.z, 0.001), distance(uv, _CirclePrams1.xy)));
      color = vec4(mix(mix(c, band.rgb, band.a), round.rgb, round.a), 1);
    }
  }
}
pass "Mask" tag "VirtualMask" {
  state { cull Off  ztest Always  zwrite off }
  vertex { void main() { gl_Position = velt_ObjectToClip(velt_Position).xyww; } }
  fragment { layout(location = 0) out vec4 color; void main() { color = vec4(0); } }
}
