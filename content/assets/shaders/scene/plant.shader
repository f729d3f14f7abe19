# Small plants in their thousands. They take the light of the ground, since their normals point up, and sway where alpha does not hold them.
shader "Scene/Plant"
keywords { _MAIN_LIGHT_SHADOWS | _SHADOW_CACHE | _ASM_SHADOW | _MAIN_LIGHT_SHADOWS_CASCADE | _SHADOWS_SOFT | _MULTI_LIGHTS | _ADDITIONAL_LIGHTS | _CLOUD_SHADOWS | _CHARACTER_SHADOWS | _ADDITIONAL_LIGHT_SHADOWS | _GBUFFER | _GRASS_OFFSET | ENABLE_GPUINSTANCE | ENABLE_GPUINSTANCE_WITHOUT_INDEX | _WIND | _ENABLE_VEGETATIONCULL }
include "velt/core.glsl"
include "shaders/light.glsl"
include "shaders/plants.glsl"
include "shaders/wind.glsl"
include "shaders/scene/plant.glsl"
pass "Plant" tag "Forward" {
  state { cull Off  stencil ref=2 write=2 pass=Replace }  // so that marks on the ground can leave it out
  vertex {
    uniform vec4 _PlantShadowColor;  // light that finds its way down between the blades
    out vec3 world, albedo;
    out vec3 light;   // but the sun's
    void main() {
      vec3 tint;
      world = plantVertex(tint);
      // Light shines through the tips; the feet are as dark as the ground.
      albedo = mix(velt_Color.rgb, sqrt(velt_Color.rgb), 0.75 - 0.5 * velt_Color.a) * tint * (255.0 / 128.0);
      albedo = grassOf(albedo, world.xz);
      light = skylightAt(vec3(0, 1, 0)) + lamplightAt(world, vec3(0, 1, 0)) + _PlantShadowColor.rgb * velt_Color.a;
      gl_Position = velt_WorldToClip(world);
    }
  }
  fragment {
    in vec3 world, albedo, light;
    void main() {
      // A low sun meets the blades, which stand upright, and shines through them.
      float y = max(_MainLightPosition.y, 0);
      finish(albedo, vec3(0, 1, 0), light, (0.5 + 0.5 * y) / max(y, 0.25), world);
    }
  }
}
pass "Pre - Z" tag "PlantDepth" {
  state { cull Off  colormask 0 }
  vertex { void main() { vec3 tint; gl_Position = velt_WorldToClip(plantVertex(tint)); } }
  fragment { void main() { } }
}
