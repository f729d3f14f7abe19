# Small plants in their thousands. They take the light of the ground, since their normals point up, and sway where alpha does not hold them.
shader "Scene/Plant"
keywords { _MAIN_LIGHT_SHADOWS | _SHADOWS_SOFT | _MULTI_LIGHTS | _CLOUD_SHADOWS | _GBUFFER }
include "velt/core.glsl"
include "shaders/light.glsl"
pass "Plant" tag "Forward" {
  state { cull Off }
  vertex {
    uniform vec4 _SnakePoint;  // where somebody walks, and how far that is felt
    uniform float _SnakeForce;
    out vec3 world, albedo;
    void main() {
      world = velt_ObjectToWorld(velt_Position);
      float sway = (1 - velt_Color.a) * 0.12;
      world.xz += sway * vec2(sin(_Time.y * 1.7 + world.x * 0.35 + world.z * 0.2), 0.6 * sin(_Time.y * 2.3 + world.z * 0.5));
      vec2 away = world.xz - _SnakePoint.xz;
      float near = clamp(1 - length(away) / max(_SnakePoint.w, 0.01), 0, 1) * (1 - velt_Color.a) * clamp(_SnakeForce, 0, 1) * step(abs(world.y - _SnakePoint.y), 2);
      world += near * vec3(away.x, -0.35, away.y) * vec3(1.2, 1, 1.2);
      // Light shines through the tips; the feet are as dark as the ground.
      albedo = mix(velt_Color.rgb, sqrt(velt_Color.rgb), 0.75 - 0.5 * velt_Color.a) * velt_ObjectColor.rgb * (255.0 / 128.0);
      gl_Position = velt_WorldToClip(world);
    }
  }
  fragment {
    in vec3 world, albedo;
    void main() {
      vec3 up = vec3(0, 1, 0);
      // A low sun meets the blades, which stand upright, and shines through them.
      float y = max(_MainLightPosition.y, 0);
      finish(albedo, up, skylightAt(up) + lamplightAt(world, up), (0.5 + 0.5 * y) / max(y, 0.25), world);
    }
  }
}
