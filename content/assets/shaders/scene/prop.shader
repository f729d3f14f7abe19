shader "Scene/Prop"  queue Geometry  fallback "Velt/Error"
properties {
  _Glow float 0
  _Cull float 2
}
include "velt/core.glsl"
include "shaders/scene/light.glsl"
pass "Forward" tag "Forward" {
  state { cull [_Cull]  ztest LessEqual  zwrite on  blend off }
  vertex {
    out vec3 albedo, normal, world;
    void main() { albedo = velt_Color.rgb; normal = velt_ObjectToWorldNormal(velt_Normal); world = velt_ObjectToWorld(velt_Position); gl_Position = velt_WorldToClip(world); }
  }
  fragment {
    in vec3 albedo, normal, world;
    layout(location = 0) out vec4 color;
    void main() { color = vec4(scene_Fog(albedo * (scene_Light(normalize(normal)) + _Glow), distance(world, _WorldSpaceCameraPos)), 1); }
  }
}
