# Hair that stands off a body, in three layers over the skin. Its roots are darker than its tips.
shader "Farshore/Creature/Fur"  queue 1901
properties {
  _Tex0_di texture2D white
  _Length  float 0.02    # metres
  _Strands float 150     # in the picture's width
  _Clip    float 1       # share of the body that is seen
  _Dissolution float 0   # 0 whole, 1 gone
}
keywords { _MAIN_LIGHT_SHADOWS | _SHADOW_CACHE | _ASM_SHADOW | _MAIN_LIGHT_SHADOWS_CASCADE | _SHADOWS_SOFT | _MULTI_LIGHTS | _ADDITIONAL_LIGHTS | _CLOUD_SHADOWS | _CHARACTER_SHADOWS | _ADDITIONAL_LIGHT_SHADOWS | _GBUFFER }
include "velt/core.glsl"
include "shaders/light.glsl"
include "shaders/scene/fur.glsl"
pass "Roots" tag "Farshore Fur Depth" {
  state { cull Off }
  vertex { void main() { standOff(0.34); } }
  fragment { void main() { hairAt(0.34); } }
}
pass "Middle" tag "Farshore Fur Equal" {
  state { cull Off }
  vertex { void main() { standOff(0.67); } }
  fragment { void main() { hairAt(0.67); } }
}
pass "Tips" tag "Farshore Fur Tripl" {
  state { cull Off }
  vertex { void main() { standOff(1); } }
  fragment { void main() { hairAt(1); } }
}
