# Furniture: things of the scene that can be tinted, switched on, and chosen.
shader "Scene/Furniture"
properties {
  _BaseColor     color 1 1 1 1
  _EmissionColor color 0 0 0 0  # light of its own, while its last part is 1
  _Cull          float 2        # 0 for leaves, which are seen from both sides
  _Clip          float 1        # share of it that is seen
  _Dissolution   float 0
  _DissolutionColor01 color 1 0.6 0.2 1
  _OutlineColor  color 1 1 1 1
  _IsSelecting   float 0
}
keywords { _MAIN_LIGHT_SHADOWS | _SHADOW_CACHE | _ASM_SHADOW | _MAIN_LIGHT_SHADOWS_CASCADE | _SHADOWS_SOFT | _MULTI_LIGHTS | _ADDITIONAL_LIGHTS | _CLOUD_SHADOWS | _CHARACTER_SHADOWS | _ADDITIONAL_LIGHT_SHADOWS | _GBUFFER | _Creature_Clip_ON | _DISSOLUTION_ON }
include "velt/core.glsl"
include "shaders/light.glsl"
include "shaders/moved.glsl"
include "shaders/scene/fading.glsl"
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
      thin(_Clip);
#endif
      vec3 glow = vec3(0);
#ifdef KW_DISSOLUTION_ON
      float left = leftAt(world);
      if (left < 0)
        discard;
      glow = _DissolutionColor01.rgb * (2 - 2 * clamp(left * 14, 0, 1));
#endif
      finish(albedo, normal, light + glow, 1, world);
    }
  }
}
pass "Shadow" tag "ShadowCaster" {
  state { cull [_Cull]  colormask 0 }
  vertex { void main() { gl_Position = velt_WorldToClip(castFrom(velt_ObjectToWorld(velt_Position), velt_ObjectToWorldDirection(velt_Normal))); } }
  fragment { void main() { } }
}
pass "Chosen" tag "HomeOutline" {
  state { cull [_Cull] }
  vertex { void main() { gl_Position = velt_ObjectToClip(velt_Position); } }
  fragment {
    void main() { color = vec4(_OutlineColor.rgb, _IsSelecting); }
  }
}
# Of what is worn or held. It doesn't bend, so its last place says all.
pass "Motion" tag "BaseMotionVector" {
  state { cull [_Cull]  zwrite off  bias -1 -1 }
  vertex {
    out vec3 now, before;
    void main() { move(velt_ObjectToWorld(velt_Position), vec3(0), now, before); }
  }
  fragment { in vec3 now, before; layout(location = 1) out vec4 known; void main() { color = wayOf(now, before); known = vec4(1); } }
}
