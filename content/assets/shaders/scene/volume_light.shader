# The light of a lamp in the air, on the walls of the ball or cone that it fills: on the far ones for who stands in it.
shader "Farshore/Scene/VolumeLight"
properties { _Density float 0.06 }
keywords { _RENDERING_SPOT_LIGHT | _VOLUME_LIGHT_SHADOWS }
include "velt/core.glsl"
include "shaders/volume_light.glsl"
pass "Inside" tag "VolumeLight" {
  state { cull Front  ztest Always  zwrite off  blend One One }
  vertex {
    flat out vec3 lamp;
    out vec3 world;
    void main() { lamp = velt_ObjectToWorld(vec3(0)); world = velt_ObjectToWorld(velt_Position); gl_Position = velt_WorldToClip(world); }
  }
  fragment {
    flat in vec3 lamp;
    in vec3 world;
    layout(location = 0) out vec4 color;
    void main() { color = vec4(shineOf(lamp, world, _Density), 0); }
  }
}
pass "Outside" tag "VolumeLight" {
  state { cull Back  ztest Always  zwrite off  blend One One }
  vertex {
    flat out vec3 lamp;
    out vec3 world;
    void main() { lamp = velt_ObjectToWorld(vec3(0)); world = velt_ObjectToWorld(velt_Position); gl_Position = velt_WorldToClip(world); }
  }
  fragment {
    flat in vec3 lamp;
    in vec3 world;
    layout(location = 0) out vec4 color;
    void main() { color = vec4(shineOf(lamp, world, _Density), 0); }
  }
}
