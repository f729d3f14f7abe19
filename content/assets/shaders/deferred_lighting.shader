# The light of the sun on everything that was drawn before, and the haze over it.
shader "Farshore/PPS/Deferred Lighting"
keywords { _MAIN_LIGHT_SHADOWS | _SHADOW_CACHE | _ASM_SHADOW | _MAIN_LIGHT_SHADOWS_CASCADE | _SHADOWS_SOFT | _CLOUD_SHADOWS | _CHARACTER_SHADOWS }
include "velt/core.glsl"
include "shaders/light.glsl"
pass "Light" {
  state { cull Off  ztest Always  zwrite off  blend One SourceAlpha }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _GBuffer1, _GBuffer2, _CameraDepthTexture, _ScreenSpaceAmbientOcclusion;
    uniform int _EnableSSAO;
    uniform mat4 _Object_I_VPMatrix;
    in vec2 uv;
    void main() {
      ivec2 at = ivec2(gl_FragCoord.xy);
      float depth = texelFetch(_CameraDepthTexture, at, 0).r;
      vec4 place = _Object_I_VPMatrix * vec4(vec3(uv, depth) * 2 - 1, 1), surface = texelFetch(_GBuffer1, at, 0);
      vec4 facing = texelFetch(_GBuffer2, at, 0);
      vec3 world = place.xyz / place.w, normal = facing.xyz * 2 - 1;
      float lit = mix(1, sunlightAt(world), facing.a * 2 - 1);
      vec3 sun = surface.rgb * _MainLightColor.rgb * (max(dot(normal, _MainLightPosition.xyz), 0) * unpackSun(surface.a)) * mix(_MainLightShadowColor.rgb, vec3(1), lit);
      // What is there already is the light of the sky, which corners see less of. It sinks into the haze by as much as this does.
      float open = (_EnableSSAO > 0 ? texelFetch(_ScreenSpaceAmbientOcclusion, at, 0).r : 1) * dot(skyInShade(lit), vec3(1.0 / 3));
      vec3 hazy = inHaze(vec3(0), world), through = inHaze(vec3(1), world) - hazy;
      float isSky = step(1, depth);
      color = vec4((sun * through + hazy) * (1 - isSky), mix(through.g * open, 1, isSky));
    }
  }
}
