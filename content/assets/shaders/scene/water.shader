# Still water: it mirrors the sky and the shores, and shows its ground where it is shallow.
shader "Scene/Water"  queue Geometry+20
properties { _CloudTex texture2D black }
keywords { _MAIN_LIGHT_SHADOWS | _SHADOW_CACHE | _ASM_SHADOW | _MAIN_LIGHT_SHADOWS_CASCADE | _SHADOWS_SOFT | _MULTI_LIGHTS | _ADDITIONAL_LIGHTS | _CLOUD_SHADOWS | _CHARACTER_SHADOWS | _ADDITIONAL_LIGHT_SHADOWS | _GBUFFER | _ENABLE_PLANAR_REFLECTION | _ENABLE_SCREEN_SPACE_PLANAR_REFLECTION | _QUALITY_LOW }
include "velt/core.glsl"
include "shaders/light.glsl"
include "shaders/sky.glsl"
include "shaders/drops.glsl"
pass "Water" tag "Forward" {
  vertex {
    out vec3 world;
    out float depth, toShore;
    void main() { world = velt_ObjectToWorld(velt_Position); depth = velt_UV0.x; toShore = velt_UV0.y; gl_Position = velt_WorldToClip(world); }
  }
  fragment {
    uniform vec4 Horizon_Color_Low, SkyBottom_Color;
    uniform float _WaterSpecularAttenuation;  // half for the usual brightness of the sun in it
    uniform float _GlobalRoughnessOffset, _GlobalSpecularOffset;
#ifdef KW_ENABLE_PLANAR_REFLECTION
    uniform sampler2D _PlanarReflectionTexture;
    uniform vec4 _ScaledScreenParams;
#endif
#ifdef KW_ENABLE_SCREEN_SPACE_PLANAR_REFLECTION
    uniform sampler2D _ScreenSpacePlanarReflectionTex;  // where there is something, in the last picture
    uniform mat4 SSPR_MATRIX_PRE_VP;
#endif
    in vec3 world;
    in float depth, toShore;

    // How the surface slopes where several trains of waves meet. Those that are smaller than a pixel would only flicker.
    vec2 slopeAt(vec2 p, float t, float far) {
      vec2 a = vec2(0.8, 0.6), b = vec2(-0.35, 0.94), c = vec2(0.97, -0.24), d = vec2(-0.7, -0.71);
      vec4 seen = clamp(1.2 - far * vec4(0.011, 0.018, 0.028, 0.04), 0, 1) * vec4(1, 0.8, 0.6, 0.4);
      p += 1.8 * sin(p.yx * 0.23 + t * 0.2) + 0.7 * sin(p.yx * 0.71 - t * 0.3);
      return a * cos(dot(p, a) * 1.7 + t * 1.3) * seen.x + b * cos(dot(p, b) * 2.9 - t * 1.9) * seen.y + c * cos(dot(p, c) * 4.7 + t * 2.3) * seen.z + d * cos(dot(p, d) * 7.1 - t * 3.1) * seen.w;
    }

    void main() {
      vec3 view = _WorldSpaceCameraPos - world, sun = _MainLightPosition.xyz;
      float far = length(view), dry = 1 - _EnableRain;
      view /= far;
      // Gusts roughen it here and there.
      float gust = texture(_CloudTex, world.xz * 0.0031 + _Time.y * vec2(0.002, 0.0013)).r;
      vec2 slope = slopeAt(world.xz, _Time.y, far) * (0.03 + 0.03 * gust);
#ifndef KW_QUALITY_LOW
      if (_EnablePostRain > 0)
        slope += 0.12 * clamp(1.1 - 0.05 * far, 0, 1) * ringsAt(world.xz);
#endif
      vec3 n = normalize(vec3(-slope.x, 1, -slope.y));
      float facing = max(dot(n, view), 0), flat1 = 1 - facing, flat2 = flat1 * flat1, mirrored = clamp(0.05 + _GlobalSpecularOffset + 0.75 * flat2 * flat2 * flat1, 0, 1);
      vec3 base = inRain(mix(SkyBottom_Color.rgb, Horizon_Color_Low.rgb, clamp(0.9 * flat2 + 0.8 * exp(-0.7 * max(depth, 0)), 0, 1)));
      vec3 r = reflect(-view, n);
      r.y = abs(r.y);
      vec3 shore = mix(base, _MobileFogColor.rgb, 0.35);
      vec3 above = mix(shore, skyOf(vec3(r.x, r.y + 0.1, r.z), false), smoothstep(0.02, 0.3 - 0.12 * gust, r.y));
#ifdef KW_ENABLE_SCREEN_SPACE_PLANAR_REFLECTION
      vec4 before = SSPR_MATRIX_PRE_VP * vec4(world, 1), seen = texture(_ScreenSpacePlanarReflectionTex, before.xy / before.w * 0.5 + 0.5 + slope * vec2(0.35, 0.7));
      above = above * (1 - seen.a) + seen.rgb;
#endif
#ifdef KW_ENABLE_PLANAR_REFLECTION
      above = texture(_PlanarReflectionTexture, gl_FragCoord.xy / _ScaledScreenParams.xy + slope * vec2(0.35, 0.7)).rgb;
#endif
      float sunlit = sunlightAt(world);
      vec3 c = base * (_MainLightColor.rgb * (sun.y * sunlit) + skylightAt(vec3(0, 1, 0))) * (1 - mirrored) + above * mirrored;
      // The sun's picture is drawn out towards the eye.
      vec3 off = r - sun;
      off.y *= 0.35;
      float wide = dot(off, off) / (1 + 20 * _GlobalRoughnessOffset);
      c += _MainLightColor.rgb * (2 * _WaterSpecularAttenuation * dry * sunlit * (14 / (1 + 12 * _GlobalRoughnessOffset) * exp(-2500 * wide) + 0.5 * exp(-90 * wide)) * mirrored * smoothstep(0.02, 0.1, sun.y));
      // It laps at the shore, with foam at its rim.
#ifdef KW_QUALITY_LOW
      float froth = 0.1, rim = toShore - 0.5 - 4 * slope.x;
#else
      float lap = texture(_CloudTex, world.xz * 0.07 + _Time.y * vec2(0.004, 0.003)).r, froth = texture(_CloudTex, world.xz * 0.31 - _Time.y * vec2(0.01, 0.013)).r;
      float rim = toShore - 1.2 * lap - 0.15 * sin(_Time.y * 0.9 + 9 * lap);
#endif
      if (rim < 0)
        discard;
      vec3 foam = 0.9 * (_MainLightColor.rgb * (sun.y * sunlit) + skylightAt(vec3(0, 1, 0)));
      c = mix(c, foam, 0.65 * smoothstep(0, 0.5, 1 - rim / (0.25 + froth)));
      finishLit(c, world);
    }
  }
}
