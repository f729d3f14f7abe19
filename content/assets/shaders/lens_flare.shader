# Reflections between lenses. They fade by how much of the sky is free around their light.
shader "Farshore/PPS/LensFlare"
include "velt/core.glsl"
include "shaders/flare.glsl"
pass "Additive" {
  state { cull Off  ztest Always  zwrite off  blend One One }
  vertex   { out vec2 at; out vec4 tint; void main() { placeFlare(at, tint); } }
  fragment { in vec2 at; in vec4 tint; layout(location = 0) out vec4 color; void main() { color = flareAt(at, tint); } }
}
pass "Screen" {
  state { cull Off  ztest Always  zwrite off  blend One OneMinusSourceColor }
  vertex   { out vec2 at; out vec4 tint; void main() { placeFlare(at, tint); } }
  fragment { in vec2 at; in vec4 tint; layout(location = 0) out vec4 color; void main() { color = flareAt(at, tint); } }
}
pass "Premultiply" {
  state { cull Off  ztest Always  zwrite off  blend One OneMinusSourceAlpha }
  vertex   { out vec2 at; out vec4 tint; void main() { placeFlare(at, tint); } }
  fragment { in vec2 at; in vec4 tint; layout(location = 0) out vec4 color; void main() { color = flareAt(at, tint); } }
}
pass "Lerp" {
  state { cull Off  ztest Always  zwrite off  blend SourceAlpha OneMinusSourceAlpha }
  vertex   { out vec2 at; out vec4 tint; void main() { placeFlare(at, tint); } }
  fragment { in vec2 at; in vec4 tint; layout(location = 0) out vec4 color; void main() { color = flareAt(at, tint); } }
}
