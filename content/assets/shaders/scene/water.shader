# Still water that mirrors the sky.
shader "Scene/Water"  queue Geometry+20
properties { _CloudTex texture2D black }
keywords { _MAIN_LIGHT_SHADOWS | _SHADOWS_SOFT }
include "velt/core.glsl"
include "shaders/light.glsl"
include "shaders/sky.glsl"
pass "Water" tag "Forward" {
  vertex {
    out vec3 world;
    void main() { world = velt_ObjectToWorld(velt_Position); gl_Position = velt_WorldToClip(world); }
  }
  fragment {
    uniform vec4 Horizon_Color_Low, SkyBottom_Color;
    in vec3 world;
    layout(location = 0) out vec4 color;

    // How the surface slopes where several trains of waves meet.
    vec2 slopeAt(vec2 p, float t) {
      vec2 a = vec2(0.8, 0.6), b = vec2(-0.35, 0.94), c = vec2(0.97, -0.24), d = vec2(-0.7, -0.71);
      p += 0.6 * sin(p.yx * 0.13 + t * 0.2);
      return a * cos(dot(p, a) * 1.7 + t * 1.3) + b * cos(dot(p, b) * 2.9 - t * 1.9) * 0.8 + c * cos(dot(p, c) * 4.7 + t * 2.3) * 0.6 + d * cos(dot(p, d) * 7.1 - t * 3.1) * 0.4;
    }

    void main() {
      vec3 view = _WorldSpaceCameraPos - world, sun = _MainLightPosition.xyz;
      float far = length(view);
      view /= far;
      vec2 slope = slopeAt(world.xz, _Time.y) * (0.05 / (1 + far * far * 0.0004));
      vec3 n = normalize(vec3(-slope.x, 1, -slope.y));
      float facing = max(dot(n, view), 0), flat5 = pow(1 - facing, 5), mirrored = 0.048 + 0.8 * flat5;
      vec3 base = mix(SkyBottom_Color.rgb, Horizon_Color_Low.rgb, 1 - pow(facing, 0.6));
      vec3 r = reflect(-view, n);
      r.y = abs(r.y);
      vec3 above = mix(mix(base, _MobileFogColor.rgb, 0.6), skyOf(r, false), smoothstep(0.12, 0.35, r.y));
      float sunlit = sunlightAt(world);
      vec3 c = base * (_MainLightColor.rgb * (sun.y * sunlit) + skylightAt(vec3(0, 1, 0))) * (1 - mirrored) + above * mirrored;
      c += _MainLightColor.rgb * (60 * (1 - _EnableRain) * mirrored * sunlit * pow(max(dot(r, sun), 0), 1500) * smoothstep(0.2, 0.3, r.y));
      color = vec4(inHaze(c, world), 1);
    }
  }
}
