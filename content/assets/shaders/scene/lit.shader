# Plain things with a picture, lit like everything else.
shader "Scene/Lit"
properties {
  _BaseMap   texture2D white
  _BaseColor color 1 1 1 1
  _Gloss     float 0.06    # share of its surroundings that it mirrors when one looks straight at it
  _Rough     float 0
}
keywords { _MAIN_LIGHT_SHADOWS | _SHADOW_CACHE | _ASM_SHADOW | _MAIN_LIGHT_SHADOWS_CASCADE | _SHADOWS_SOFT | _MULTI_LIGHTS | _ADDITIONAL_LIGHTS | _CLOUD_SHADOWS | _CHARACTER_SHADOWS | _ADDITIONAL_LIGHT_SHADOWS | _GBUFFER | _MIRRORS }
include "velt/core.glsl"
include "shaders/light.glsl"
include "shaders/mirror.glsl"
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
      vec3 n = normalize(normal), albedo = texture(_BaseMap, uv).rgb * _BaseColor.rgb, light = skylightIn(world, n) + lamplightAt(world, n);
#ifdef KW_MIRRORS
      vec3 view = normalize(_WorldSpaceCameraPos - world);
      float flat1 = 1 - max(dot(n, view), 0), flat2 = flat1 * flat1;
      float share = mix(clamp(_Gloss + _GlobalSpecularOffset, 0, 1), 1, flat2 * flat2 * flat1);
      finish(albedo, n, light * (1 - share) + mirroredAt(world, reflect(-view, n), _Rough) * share / max(albedo, 0.02), 1 - share, world);
#else
      finish(albedo, n, light, 1, world);
#endif
    }
  }
}
pass "Shadow" tag "ShadowCaster" {
  state { colormask 0 }
  vertex { void main() { gl_Position = velt_WorldToClip(castFrom(velt_ObjectToWorld(velt_Position), velt_ObjectToWorldNormal(velt_Normal))); } }
  fragment { void main() { } }
}
