# Furniture: things of the scene that can be tinted, switched on, and chosen.
shader "Scene/Furniture"
properties {
  _BaseColor     color 1 1 1 1
  _EmissionColor color 0 0 0 0  # light of its own, while its last part is 1
  _Cull          float 2        # 0 for leaves, which are seen from both sides
  _Clip          float 1        # nothing is seen below a half
  _OutlineColor  color 1 1 1 1
  _IsSelecting   float 0
}
keywords { _MAIN_LIGHT_SHADOWS | _SHADOW_CACHE | _ASM_SHADOW | _MAIN_LIGHT_SHADOWS_CASCADE | _SHADOWS_SOFT | _MULTI_LIGHTS | _ADDITIONAL_LIGHTS | _CLOUD_SHADOWS | _CHARACTER_SHADOWS | _ADDITIONAL_LIGHT_SHADOWS | _GBUFFER | _Creature_Clip_ON }
include "velt/core.glsl"
include "shaders/light.glsl"
pass "Furniture" tag "Forward" {
  state { cull [_Cull] }
  vertex {
    out vec3 world, albedo, normal;
    out vec3 light;   // but the sun's
    void main() {
      world = velt_ObjectToWorld(velt_Position);
      normal = velt_ObjectToWorldDirection(velt_Normal);
      albedo = velt_Color.rgb * _BaseColor.rgb;
      light = skylightIn(world, normal) + lamplightAt(world, normal) + _EmissionColor.rgb * _EmissionColor.a;
      gl_Position = velt_WorldToClip(world);
    }
  }
  fragment {
    in vec3 world, albedo, normal, light;
    void main() {
#ifdef KW_Creature_Clip_ON
      if (_Clip < 0.5)
        discard;
#endif
      finish(albedo, normal, light, 1, world);
    }
  }
}
pass "Shadow" tag "ShadowCaster" {
  state { cull [_Cull]  colormask 0 }
  vertex { void main() { gl_Position = velt_ObjectToClip(velt_Position); } }
  fragment { void main() { } }
}
pass "Chosen" tag "HomeOutline" {
  state { cull [_Cull] }
  vertex { void main() { gl_Position = velt_ObjectToClip(velt_Position); } }
  fragment {
    void main() { color = vec4(_OutlineColor.rgb, _IsSelecting); }
  }
}
