# The dark spot under the feet of those who cast no real shadow.
shader "Farshore/Creature/Spot"  queue Transparent-100
include "velt/core.glsl"
pass "Spot" tag "Forward" {
  state { blend Zero OneMinusSourceAlpha  zwrite off }
  vertex {
    out vec2 at;
    void main() {
      at = velt_UV0.xy * 2 - 1;
      vec3 world = velt_ObjectToWorld(velt_Position);
      // Out of the ground, more so where it is far and depths are coarse.
      gl_Position = velt_WorldToClip(world + vec3(0, 0.02 + 0.002 * distance(world, _WorldSpaceCameraPos), 0));
    }
  }
  fragment {
    in vec2 at;
    layout(location = 0) out vec4 color;
    void main() { color = vec4(0, 0, 0, 0.45 * smoothstep(1, 0.2, dot(at, at))); }
  }
}
