# Streaks of air that somebody flies through. The mesh has their middles, its normals the way along; they turn to the camera about it.
shader "Farshore/Creature/Wind"  queue Transparent
include "velt/core.glsl"
pass "Wind" tag "Forward" {
  state { blend SourceAlpha OneMinusSourceAlpha  cull Off  zwrite off }
  vertex {
    out vec3 at;
    void main() {
      vec3 middle = velt_ObjectToWorld(velt_Position);
      vec3 across = normalize(cross(velt_ObjectToWorldNormal(velt_Normal), middle - _WorldSpaceCameraPos));
      at = vec3(velt_UV0.xy, velt_UV1.x);
      gl_Position = velt_WorldToClip(middle + across * velt_UV0.x * max(0.012, 0.0035 * distance(middle, _WorldSpaceCameraPos)));
    }
  }
  fragment {
    in vec3 at;
    layout(location = 0) out vec4 color;
    void main() {
      // It runs from the front to the back, with a pause.
      float run = fract(_Time.y * 0.9 + at.z) * 3 - 1, tail = at.y + run - 0.4;
      color = vec4(0.9, 0.97, 1, 0.75 * smoothstep(-0.5, 0, tail) * smoothstep(0.8, 0, tail) * (1 - at.x * at.x) * (1 - at.y * at.y));
    }
  }
}
