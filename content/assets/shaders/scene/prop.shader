# Things of the scene that bear their colours in their vertices. The alpha there tells how firmly a vertex stands in the wind.
shader "Scene/Prop"
properties {
  _Color   color 1 1 1 1
  _Cull    float 2            # 0 for leaves, which are seen from both sides
  _SunTake float 1            # share of the sun's light that arrives
  _Glow    float 0            # light of its own
}
keywords { _MAIN_LIGHT_SHADOWS | _SHADOWS_SOFT | _MULTI_LIGHTS }
include "velt/core.glsl"
include "shaders/light.glsl"
pass "Prop" tag "Forward" {
  state { cull [_Cull] }
  vertex {
    uniform vec4 _EmissionInt;
    out vec3 world, albedo;
    out vec3 light;   // what does not hang on shadows
    out vec3 sun;
    void main() {
      world = velt_ObjectToWorld(velt_Position);
      vec3 n = velt_ObjectToWorldDirection(velt_Normal);
      albedo = velt_Color.rgb * _Color.rgb;
      light = skylightAt(n) + lamplightAt(world, n) + _Glow * _EmissionInt.rgb;
      sun = _MainLightColor.rgb * (max(dot(n, _MainLightPosition.xyz), 0) * _SunTake);
      gl_Position = velt_WorldToClip(world);
    }
  }
  fragment {
    in vec3 world, albedo, light, sun;
    layout(location = 0) out vec4 color;
    void main() { color = vec4(inHaze(albedo * (light + sun * sunlightAt(world)), world), 1); }
  }
}
pass "Shadow" tag "ShadowCaster" {
  state { cull [_Cull]  colormask 0 }
  vertex { void main() { gl_Position = velt_ObjectToClip(velt_Position); } }
  fragment { void main() { } }
}
