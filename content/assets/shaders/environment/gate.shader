# What one sees in a gate: the place behind it, as if through water.
shader "Farshore/Environment/BaseMap_Distortion"  queue Transparent-20
properties {
  _BaseMap  texture2D gray
  _Color    color 0.75 0.9 1.1 1
  _Strength float 0.018
}
include "velt/core.glsl"
include "shaders/light.glsl"
pass "Gate" tag "Forward" {
  state { cull Off  blend SourceAlpha OneMinusSourceAlpha  zwrite off }
  vertex {
    out vec3 world;
    out vec2 uv;
    void main() {
      world = velt_ObjectToWorld(velt_Position);
      uv = velt_UV0.xy;
      gl_Position = velt_WorldToClip(world);
    }
  }
  fragment {
    in vec3 world;
    in vec2 uv;
    void main() {
      vec2 middle = uv * 2 - 1;
      float away = length(middle * vec2(1, 0.94)), turn = atan(middle.y, middle.x);
      vec2 bent = uv + _Strength * vec2(sin(uv.y * 22 + _Time.y * 1.7), cos(uv.x * 19 - _Time.y * 1.3)) * smoothstep(0, 0.4, away);
      float rim = smoothstep(0.7, 0.97, away + 0.03 * sin(turn * 9 + _Time.y * 2) + 0.02 * sin(turn * 23 - _Time.y * 3));
      vec3 c = texture(_BaseMap, bent).rgb * _Color.rgb;
      finishLit(c + rim * vec3(0.35, 0.6, 1.1), world);
      color.a = 1 - smoothstep(0.95, 1, away);
    }
  }
}
