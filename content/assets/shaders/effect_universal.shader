# Effects whose timelines let them dissolve, change colour and move.
shader "Farshore/Effect/Universal"  queue Transparent
properties {
  _MainTex               texture2D white
  _MainColor             color hdr 1 1 1 1
  _DissolveTex           texture2D white
  _DissolveValue         float 0            # from whole to gone
  _DissolveColor         color hdr 1 1 1 1  # of the edge that is going
  _VertexAnimationTex    texture2D gray     # lets the surface wave
  _Wave                  float 0
  _BillboardMatrix0      vector 1 0 0 0
  _BillboardMatrix1      vector 0 0 1 0
  _Clip                  float 1
  _AlphaRedouble         float 1
  _Softness              float 3
}
include "velt/core.glsl"
pass "Effect" tag "Effect" {
  state { blend SourceAlpha One  cull Off  zwrite off }
  vertex {
    out vec2 uv, plain;
    out vec4 tint;
    void main() {
      plain = velt_UV0.xy;
      uv = plain * _MainTex_ST.xy + _MainTex_ST.zw;
      tint = vec4(velt_ToLinear(velt_Color.rgb) * _MainColor.rgb, velt_Color.a * _MainColor.a * _Clip * _AlphaRedouble);
      vec3 place = velt_Position * vec3(_BillboardMatrix0.x, 1, _BillboardMatrix1.z);
      if (_Wave != 0)
        place.y += (textureLod(_VertexAnimationTex, plain * _VertexAnimationTex_ST.xy + _VertexAnimationTex_ST.zw, 0).r - 0.5) * _Wave;
      gl_Position = velt_ObjectToClip(place);
    }
  }
  fragment {
    in vec2 uv, plain;
    in vec4 tint;
    layout(location = 0) out vec4 color;
    void main() {
      vec4 picture = texture(_MainTex, uv);
      float left = texture(_DissolveTex, plain).r * 0.9 + 0.1 - _DissolveValue * 1.1;
      vec3 light = mix(_DissolveColor.rgb, picture.rgb * tint.rgb, _DissolveValue > 0 ? smoothstep(0, 0.16, left) : 1);
      color = vec4(light, picture.a * tint.a * (_DissolveValue > 0 ? smoothstep(0, 0.05, left) : 1));
    }
  }
}
