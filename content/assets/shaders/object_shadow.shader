# The player's own shadow, in a box round him: what lies behind him, as the sun sees it, keeps the light of the sky alone.
shader "Farshore/Object Shadow"
properties {
  _CullMode float 2
  _DensityCrossParams vector 0.4 1.5 0.65 0  # metres from the feet at which it begins to fade, over how many it does, how dark it is; the last shows the box
}
keywords { _SHADOW_CACHE }
include "velt/core.glsl"
include "shaders/light.glsl"
pass "Shade" {
  state { cull [_CullMode]  ztest Always  zwrite off  blend TargetColor Zero }
  vertex   { out vec4 clip; void main() { clip = velt_ObjectToClip(velt_Position); gl_Position = clip; } }
  fragment {
    in vec4 clip;
#ifdef KW_SHADOW_CACHE
    uniform sampler2D _CameraDepthTexture;
    uniform int _CachedCascadeCount;

    void main() {
      vec4 place = velt_MatrixInvVP * vec4(clip.xy / clip.w, texelFetch(_CameraDepthTexture, ivec2(gl_FragCoord.xy), 0).r * 2 - 1, 1);
      vec3 world = place.xyz / place.w, rises = cross(dFdx(world), dFdy(world)), off = world - _CachedShadowCenter[7].xyz;
      color = vec4(1);
      if (_DensityCrossParams.w > 0) { color.rgb = vec3(0.7, 0.8, 1); return; }
      vec3 at = (_CachedShadowTransform[7] * vec4(world, 1)).xyz;
      if (any(greaterThan(abs(at.xy - 0.5), vec2(0.5))))
        return;
      // On himself only what is well in front counts, or his skin would be spotted.
      at.z -= mix(0.0003, 0.0015, smoothstep(0.05, 0.25, off.y));
      vec2 t = _CachedShadowmapSize.xy;
      float own = float(_CachedCascadeCount), dark = 1 - 0.25 * (texture(_ShadowmapCacheTexture, vec4(at.xy + t, own, at.z)) + texture(_ShadowmapCacheTexture, vec4(at.xy - t, own, at.z))
        + texture(_ShadowmapCacheTexture, vec4(at.x + t.x, at.y - t.y, own, at.z)) + texture(_ShadowmapCacheTexture, vec4(at.x - t.x, at.y + t.y, own, at.z)));
      dark *= _DensityCrossParams.z * clamp(1 - (length(off.xz) - _DensityCrossParams.x) / _DensityCrossParams.y, 0, 1);
      if (dark == 0)
        return;
      vec3 normal = normalize(dot(rises, _WorldSpaceCameraPos - world) < 0 ? -rises : rises), sky = skylightAt(normal);
      vec3 sun = _MainLightColor.rgb * (max(dot(normal, _MainLightPosition.xyz), 0) * sunlightAt(world));
      color.rgb = mix(vec3(1), sky / (sky + sun), dark);
    }
#else
    void main() { color = vec4(1); }
#endif
  }
}
