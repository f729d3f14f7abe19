# Captures plants from all sides, and makes pictures of what it gets.
shader "Farshore/Imposter/VegeLodMaker"
include "velt/core.glsl"
include "shaders/imposter.glsl"
pass "Albedo" {
  state { cull Off }
  vertex { void main() { place(); } }
  fragment { void main() { cut(); color = vec4(texture(_BaseMap, uv).rgb * _BaseColor.rgb * tint, 1); } }
}
pass "Normal" {
  state { cull Off }
  vertex { void main() { place(); } }
  fragment { void main() { cut(); color = vec4(mix(normalize(normal), normalize(world - _AreaCenter.xyz * _FarPlane * vec3(0, 0.5, 0)), _NormalLerp) * 0.5 + 0.5, 1); } }
}
pass "Emissive" {
  state { cull Off }
  vertex { void main() { place(); } }
  fragment { void main() { cut(); color = vec4(texture(_EmissiveMap, uv).rgb * _EmissiveColor.rgb, 1); } }
}
pass "Shadow" {
  state { cull Off }
  vertex { void main() { place(); } }
  fragment { void main() { cut(); color = vec4(vec3(0.5 + 0.5 * normal.y), 1); } }
}
pass "AO" {
  state { cull Off }
  vertex { void main() { place(); } }
  fragment { void main() { cut(); color = vec4(vec3(clamp(0.4 + 1.2 * world.y / _FarPlane, 0, 1)), 1); } }
}
pass "Depth" {
  state { cull Off }
  vertex { void main() { place(); } }
  fragment { void main() { cut(); color = vec4(clamp(0.4 + 1.2 * world.y / _FarPlane, 0, 1), gl_FragCoord.z, _VolumnAlpha, 1); } }
}
pass "Volumn" {
  state { cull Off }
  vertex { void main() { place(); } }
  fragment { void main() { cut(); color = vec4(vec3(_VolumnAlpha), 1); } }
}
pass "Blit Aldedo" {
  state { cull Off  ztest Always  zwrite off }
  vertex { void main() { cover(); } }
  fragment { void main() { color = texture(_MainTex, uv); } }
}
pass "Blit Normal" {
  state { cull Off  ztest Always  zwrite off }
  vertex { void main() { cover(); } }
  fragment { void main() { color = texture(_MainTex, uv); } }
}
pass "Blit Emissive" {
  state { cull Off  ztest Always  zwrite off }
  vertex { void main() { cover(); } }
  fragment { void main() { color = texture(_MainTex, uv); } }
}
pass "Blit AO" {
  state { cull Off  ztest Always  zwrite off }
  vertex { void main() { cover(); } }
  fragment { void main() { color = vec4(texture(_MainTex, uv).r); } }
}
pass "Blit Depth" {
  state { cull Off  ztest Always  zwrite off }
  vertex { void main() { cover(); } }
  fragment { void main() { color = texture(_MainTex, uv); } }
}
pass "Blit Volumn" {
  state { cull Off  ztest Always  zwrite off }
  vertex { void main() { cover(); } }
  fragment { void main() { color = vec4(texture(_MainTex, uv).b); } }
}
pass "Blit Alpha" {
  state { cull Off  ztest Always  zwrite off }
  vertex { void main() { cover(); } }
  fragment { void main() { color = vec4(texture(_MainTex, (uv + vec2(_AtlasIndex % 3, _AtlasIndex / 3)) / 3).a); } }
}
pass "Blit Dilation" {
  state { cull Off  ztest Always  zwrite off }
  vertex { void main() { cover(); } }
  fragment { void main() { color = widened(); } }
}
pass "Blit Shadow" {
  state { cull Off  ztest Always  zwrite off }
  vertex { void main() { cover(); } }
  fragment { void main() { color = texture(_MainTex, uv); } }
}
