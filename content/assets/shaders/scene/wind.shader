# Streaks of air that somebody flies through. The mesh's z is the way along; the streak turns to the camera about it.
shader "Farshore/Creature/Wind"  queue Transparent
include "velt/core.glsl"
pass "Wind" tag "Forward" {
  state { blend SourceAlpha OneMinusSourceAlpha  cull Off  zwrite off }
  vertex {
    out vec3 at;
    void main() {
      vec3 middle = velt_ObjectToWorld(vec3(0, 0, velt_Position.z)), along = velt_ObjectToWorld(vec3(0, 0, 1)) - velt_ObjectToWorld(vec3(0));
      vec3 across = normalize(cross(along, middle - _WorldSpaceCameraPos));
      at = vec3(velt_Position.xz, length(along) * 7.3);
      gl_Position = velt_WorldToClip(middle + across * velt_Position.x * 0.012);
    }
  }
  fragment {
    in vec3 at;
    layout(location = 0) out vec4 color;
    void main() {
      // It runs from the front to the back, with a pause.
      float run = fract(_Time.y * 0.9 + at.z) * 3 - 1, tail = at.y + run - 0.4;
      color = vec4(0.9, 0.97, 1, 0.4 * smoothstep(-0.5, 0, tail) * smoothstep(0.8, 0, tail) * (1 - at.x * at.x) * (1 - at.y * at.y));
    }
  }
}
