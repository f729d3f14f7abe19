# Fog over low ground, in layers that pass over each other as one walks by.
shader "Farshore/Scene/ParallaxFog"  queue Transparent+40
properties {
  _MainTex     texture2D gray
  _BaseColor   color 1 1 1 1       # where it is thick; its alpha is how much there is at all
  _DarkColor_C color 0.5 0.5 0.6 1 # in between
  _Scale       float 320           # metres of the picture
  _Depth       float 16            # metres between the layers
  _Wind        vector 5 2 0 0      # metres a second
  _Edge        vector 0 0 1 1      # the middle, and from where to where it ends, in metres
}
include "velt/core.glsl"
include "shaders/light.glsl"
pass "Fog" tag "Forward" {
  state { cull Off  zwrite off  blend SourceAlpha OneMinusSourceAlpha }
  vertex { out vec3 world; void main() { world = velt_ObjectToWorld(velt_Position); gl_Position = velt_WorldToClip(world); } }
  fragment {
    in vec3 world;
    void main() {
      vec3 way = world - _WorldSpaceCameraPos;
      float far = length(way), open = 1;
      // What is seen flat would be drawn out into streaks.
      vec2 deeper = way.xz / max(abs(way.y), 0.25 * far) * _Depth;
      vec3 c = vec3(0);
      for (int i = 0; i < 3; i++) {
        vec2 at = (world.xz + deeper * i) / (_Scale * (1 + 0.35 * i)) + _Time.y * _Wind.xy * (1 - 0.25 * i) / _Scale + i * 0.37;
        float thick = texture(_MainTex, at).r, k = smoothstep(0.34, 0.8, thick), cover = 0.62 * k * open;
        // Billows are bright where they rise towards the sun.
        float lit = clamp(0.6 + 2 * (thick - texture(_MainTex, at + 0.03 * _MainLightPosition.xz).r), 0, 1);
        // Most of their light is that of the land, as in the solid clouds below.
        c += cover * mix(0.8 * mix(_DarkColor_C.rgb, _BaseColor.rgb, lit), 0.5 * (velt_AmbientSky.rgb + _MainLightColor.rgb * lit), 0.6);
        open -= cover;
      }
      float cover = 1 - open, rim = 1 - smoothstep(_Edge.z, _Edge.w, distance(world.xz, _Edge.xy));
      color = vec4(inHaze(c / max(cover, 0.001), world), cover * _BaseColor.a * rim * clamp(far * 0.02 - 0.1, 0, 1));
    }
  }
}
