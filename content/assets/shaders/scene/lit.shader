# Plain things with a picture, lit like everything else.
shader "Scene/Lit"
properties {
  _BaseMap   texture2D white
  _BaseColor color 1 1 1 1
  _Mirror    float 0       # share of what it mirrors when one looks straight at it
  _Roughness float 0.1
}
keywords { _MAIN_LIGHT_SHADOWS | _SHADOW_CACHE | _ASM_SHADOW | _MAIN_LIGHT_SHADOWS_CASCADE | _SHADOWS_SOFT | _MULTI_LIGHTS | _ADDITIONAL_LIGHTS | _CLOUD_SHADOWS | _CHARACTER_SHADOWS | _ADDITIONAL_LIGHT_SHADOWS | _GBUFFER }
include "velt/core.glsl"
include "shaders/light.glsl"
include "shaders/mirror.glsl"
pass "Lit" tag "Forward" {
  vertex {
    out vec3 world, normal;
    out vec2 uv;
    flat out float mirror;
    void main() {
      world = velt_ObjectToWorld(velt_Position);
      normal = velt_ObjectToWorldNormal(velt_Normal);
      uv = velt_UV0.xy * _BaseMap_ST.xy + _BaseMap_ST.zw;
      mirror = _Mirror > 0 ? mirrorOf(velt_MatrixM[3].xyz) : -1;
      gl_Position = velt_WorldToClip(world);
    }
  }
  fragment {
    in vec3 world, normal;
    in vec2 uv;
    flat in float mirror;
    uniform float _GlobalRoughnessOffset, _GlobalSpecularOffset;
    void main() {
      vec3 n = normalize(normal), view = normalize(_WorldSpaceCameraPos - world), albedo = texture(_BaseMap, uv).rgb * _BaseColor.rgb, light = skylightIn(world, n) + lamplightAt(world, n);
      float share = 0;
      if (_Mirror > 0) {
        share = mix(clamp(_Mirror + _GlobalSpecularOffset, 0, 1), 1, pow(1 - max(dot(n, view), 0), 5));
        light = light * (1 - share) + mirrored(reflect(-view, n), clamp(_Roughness + _GlobalRoughnessOffset, 0, 1), mirror) * share / max(albedo, 0.02);
      }
      finish(albedo, n, light, 1 - share, world);
    }
  }
}
pass "Shadow" tag "ShadowCaster" {
  state { colormask 0 }
  vertex { void main() { gl_Position = velt_ObjectToClip(velt_Position); } }
  fragment { void main() { } }
}
