# What a quick body leaves behind: its outline glows, its middle is clear.
shader "Farshore/Effect/Ghost"  queue Transparent
properties { _MainColor color hdr 0.5 0.8 1.6 1  _Clip float 1  _Edge float 2  _InsideColor color 1 1 1 1  _OutColor color 1 1 1 1  _FresnelRange float 0  _fadePercent float 1 }
include "velt/core.glsl"
pass "Effect" tag "Effect" {
  state { blend SourceAlpha One  cull Back  zwrite off }
  vertex {
    out vec3 normal, way;
    void main() {
      vec3 world = velt_ObjectToWorld(velt_Position);
      normal = velt_ObjectToWorldNormal(velt_Normal);
      way = _WorldSpaceCameraPos - world;
      gl_Position = velt_WorldToClip(world);
    }
  }
  fragment {
    in vec3 normal, way;
    layout(location = 0) out vec4 color;
    void main() {
      float edge = pow(max(1 - abs(dot(normalize(normal), normalize(way))), 0), _Edge / (1 + _FresnelRange));
      vec3 tint = mix(_InsideColor.rgb, _OutColor.rgb, edge);
      color = vec4(_MainColor.rgb * tint, _MainColor.a * _Clip * _fadePercent * (0.12 + 0.88 * edge));
    }
  }
}
