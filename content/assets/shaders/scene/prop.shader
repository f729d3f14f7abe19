# Things of the scene that bear their colours in their vertices. The alpha there tells how firmly a vertex stands in the wind.
shader "Scene/Prop"
properties {
  _Color   color 1 1 1 1
  _Cull    float 2            # 0 for leaves, which are seen from both sides
  _SunTake float 1            # share of the sun's light that arrives
  _Glow    float 0            # light of its own
}
keywords { _MAIN_LIGHT_SHADOWS | _ASM_SHADOW | _MAIN_LIGHT_SHADOWS_CASCADE | _SHADOWS_SOFT | _MULTI_LIGHTS | _ADDITIONAL_LIGHTS | _CLOUD_SHADOWS | _CHARACTER_SHADOWS | _ADDITIONAL_LIGHT_SHADOWS | _GBUFFER }
include "velt/core.glsl"
include "shaders/light.glsl"
pass "Prop" tag "Forward" {
  state { cull [_Cull] }
  vertex {
    uniform vec4 _EmissionInt;
    out vec3 world, albedo, normal;
    out vec3 light;   // but the sun's
    void main() {
      world = velt_ObjectToWorld(velt_Position);
      normal = velt_ObjectToWorldDirection(velt_Normal);
      albedo = velt_Color.rgb * _Color.rgb;
      light = skylightAt(normal) + lamplightAt(world, normal) + _Glow * _EmissionInt.rgb;
      gl_Position = velt_WorldToClip(world);
    }
  }
  fragment {
    in vec3 world, albedo, normal, light;
    void main() { finish(albedo, normal, light, _SunTake, world); }
  }
}
pass "Shadow" tag "ShadowCaster" {
  state { cull [_Cull]  colormask 0 }
  vertex { void main() { gl_Position = velt_ObjectToClip(velt_Position); } }
  fragment { void main() { } }
}
