shader "Scene/Water"  queue Geometry  fallback "Velt/Error"
properties { _Color color 0.31 0.58 0.72 1 }
include "velt/core.glsl"
include "shaders/scene/light.glsl"
pass "Forward" tag "Forward" {
  state { cull Back  ztest LessEqual  zwrite on  blend off }
  vertex {
    out vec3 world;
    void main() { world = velt_ObjectToWorld(velt_Position); gl_Position = velt_WorldToClip(world); }
  }
  fragment {
    in vec3 world;
    layout(location = 0) out vec4 color;
    void main() { color = vec4(scene_Fog(_Color.rgb * scene_Light(vec3(0, 1, 0)), distance(world, _WorldSpaceCameraPos)), 1); }
  }
}
