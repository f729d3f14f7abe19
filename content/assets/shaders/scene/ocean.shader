# Open water. The last pass is for the ocean's own mesh, which goes with the camera.
shader "Scene/Ocean"  queue Transparent-50
properties { _CloudTex texture2D black }
keywords { _MAIN_LIGHT_SHADOWS | _SHADOW_CACHE | _ASM_SHADOW | _MAIN_LIGHT_SHADOWS_CASCADE | _SHADOWS_SOFT | _CLOUD_SHADOWS | _ENABLE_PLANAR_REFLECTION | _REFLECTION_PLANARREFLECTION | _REFLECTION_CUBEMAP | USE_STRUCTURED_BUFFER | _QUALITY_LOW }
include "velt/core.glsl"
include "shaders/light.glsl"
include "shaders/sky.glsl"
include "shaders/drops.glsl"
include "shaders/scene/ocean.glsl"
pass "Still" tag "Forward" {
  state { zwrite off  blend SourceAlpha OneMinusSourceAlpha }
  vertex { out vec3 world, normal; out float crest; void main() { world = velt_ObjectToWorld(velt_Position); normal = vec3(0, 1, 0); crest = 0; gl_Position = velt_WorldToClip(world); } }
  fragment { in vec3 world, normal; in float crest; void main() { color = seaAt(world, normal, crest); } }
}
pass "Waves" tag "Ocean" {
  state { cull Off  zwrite off  blend SourceAlpha OneMinusSourceAlpha }
  vertex {
    out vec3 world, normal;
    out float crest;
    void main() {
      world = velt_ObjectToWorld(velt_Position);
      liftWaves(world, normal, crest);
      gl_Position = velt_WorldToClip(world);
    }
  }
  fragment { in vec3 world, normal; in float crest; void main() { color = seaAt(world, normal, crest); } }
}
