# Small plants in their thousands. They take the light of the ground, since their normals point up, and sway where alpha does not hold them.
shader "Scene/Plant"
keywords { _MAIN_LIGHT_SHADOWS | _SHADOWS_SOFT | _MULTI_LIGHTS }
include "velt/core.glsl"
include "shaders/light.glsl"
pass "Plant" tag "Forward" {
  state { cull Off }
  vertex {
    out vec3 world, albedo;
    void main() {
      world = velt_ObjectToWorld(velt_Position);
      float sway = (1 - velt_Color.a) * 0.12;
      world.xz += sway * vec2(sin(_Time.y * 1.7 + world.x * 0.35 + world.z * 0.2), 0.6 * sin(_Time.y * 2.3 + world.z * 0.5));
      // Light shines through the tips; the feet are as dark as the ground.
      albedo = mix(velt_Color.rgb, sqrt(velt_Color.rgb), 0.75 - 0.5 * velt_Color.a) * velt_ObjectColor.rgb * (255.0 / 128.0);
      gl_Position = velt_WorldToClip(world);
    }
  }
  fragment {
    in vec3 world, albedo;
    layout(location = 0) out vec4 color;
    void main() {
      vec3 up = vec3(0, 1, 0);
      // A low sun meets the blades, which stand upright, and shines through them.
      vec3 light = _MainLightColor.rgb * ((0.5 + 0.5 * max(_MainLightPosition.y, 0)) * sunlightAt(world)) + skylightAt(up) + lamplightAt(world, up);
      color = vec4(inHaze(albedo * light, world), 1);
    }
  }
}
