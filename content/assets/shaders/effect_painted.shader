# A picture on the ground: cracks, runes, rings.
shader "Farshore/Effect/Painted"  queue Transparent-50
properties {
  _MainTex            texture2D white
  _MainColor          color hdr 1 1 1 1
  _Clip               float 1
  _ClipOS             float 1            # how much of it shows in the course of its life
  _AniIndex           float 1            # how large it is in its box
  _Dissolution        float 0
  _DissolutionColor01 color hdr 1 1 1 1
  _Spin               float 0            # turns a second
  _Lit                float 0            # 1: as bright as the day
  _Cover              float 0            # 0 is mere light, 1 hides the ground
  _CenterLineColor    color hdr 1 1 1 1  # by which code tells one from the other
}
include "velt/core.glsl"
include "shaders/effect_ground.glsl"
pass "Effect" tag "Effect" {
  state { cull Off  zwrite off  blend One OneMinusSourceAlpha  stencil ref=2 read=2 comp=NotEqual }  // neither on bodies nor on grass
  vertex {
    uniform float _EffectTimeSpeed;
    flat out vec4 tint;
    void main() {
      drawSolid(_Spin * _Time.y * _EffectTimeSpeed * 6.2832);
      tint = vec4(_MainColor.rgb * _CenterLineColor.rgb * mix(vec3(1), daylight(), _Lit), _MainColor.a * _Clip * _ClipOS);
    }
  }
  fragment {
    flat in vec4 tint;
    layout(location = 0) out vec4 color;
    void main() {
      float painted;
      vec4 picture = textureLod(_MainTex, groundAt(painted) * 0.5 + 0.5, 0);
      float shown = picture.a * tint.a * painted;
      if (shown < 0.002)
        discard;
      color = vec4(picture.rgb * tint.rgb * shown, shown * _Cover);
    }
  }
}
