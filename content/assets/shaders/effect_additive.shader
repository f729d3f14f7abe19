# Light: fire, sparks, magic. It brightens what is behind it.
shader "Farshore/Effect/Additive"  queue Transparent
properties {
  _MainTex            texture2D white
  _MainColor          color hdr 1 1 1 1
  _Clip               float 1
  _AlphaRedouble      float 1
  _Dissolution        float 0
  _DissolutionColor01 color hdr 1 1 1 1
  _ETextureScale      vector 1 1 1 1
  _Scroll             vector 0 0 0 0   # pictures a second
  _Lit                float 0          # 1: as bright as the day
  _Pull               float 0          # metres towards the camera, out of the body that it comes from
  _Softness           float 3          # the larger, the harder its edge on solid things
}
keywords { _SOFT_EFFECTS }
include "velt/core.glsl"
include "shaders/effect.glsl"
pass "Effect" tag "Effect" {
  state { blend SourceAlpha One  cull Off  zwrite off }
  vertex { }
  fragment { }
}
