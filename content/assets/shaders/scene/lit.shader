# Plain things with a picture, lit like everything else.
shader "Scene/Lit"
properties {
  _BaseMap   texture2D white
  _BaseColor color 1 1 1 1
}
keywords { _MAIN_LIGHT_SHADOWS | _SHADOW_CACHE | _ASM_SHADOW | _MAIN_LIGHT_SHADOWS_CASCADE | _SHADOWS_SOFT | _MULTI_LIGHTS | _ADDITIONAL_LIGHTS | _CLOUD_SHADOWS | _CHARACTER_SHADOWS | _ADDITIONAL_LIGHT_SHADOWS | _GBUFFER }
include "velt/core.glsl"
include "shaders/light.glsl"
pass "Lit" tag "Forward" {
  vertex {
    out vec3 world, normal;
    out vec2 uv;
    void main() {
      world = velt_ObjectToWorld(velt_Position);
      normal = velt_ObjectToWorldNormal(velt_Normal);
      uv = velt_UV0.xy * _BaseMap_ST.xy + _BaseMap_ST.zw;
      gl_Position = velt_WorldToClip(world);
    }
  }
  fragment {
    in vec3 world, normal;
    in vec2 uv;
    void main() {
      vec3 n = normalize(normal);
      finish(texture(_BaseMap, uv).rgb * _BaseColor.rgb, n, skylightIn(world, n) + lamplightAt(world, n), 1, world);
    }
  }
}
pass "Shadow" tag "ShadowCaster" {
  state { colormask 0 }
  vertex { void main() { gl_Position = velt_ObjectToClip(velt_Position); } }
  fragment { void main() { } }
}
