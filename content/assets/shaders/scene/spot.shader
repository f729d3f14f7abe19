# The dark spot under people's feet.
shader "Farshore/Creature/Spot"  queue Transparent-100
include "velt/core.glsl"
pass "Spot" tag "Forward" {
  state { blend Zero OneMinusSourceAlpha  zwrite off  stencil ref=8 read=8 comp=NotEqual }  // not on bodies
  vertex {
    out vec2 at;
    void main() {
      at = velt_UV0.xy * 2 - 1;
      vec3 world = velt_ObjectToWorld(velt_Position);
      // Towards the eye, which moves it nowhere in the picture: stones, bumps of the ground and edges of steps must not hide it.
      vec3 toEye = _WorldSpaceCameraPos - world;
      gl_Position = velt_WorldToClip(world + toEye * min(0.2, 0.3 / length(toEye) + 0.002));
    }
  }
  fragment {
    in vec2 at;
    layout(location = 0) out vec4 color;
    void main() { color = vec4(0, 0, 0, 0.45 * smoothstep(1, 0.2, dot(at, at))); }
  }
}
