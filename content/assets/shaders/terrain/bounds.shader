# Boxes round the pieces of ground that were found in view.
shader "Farshore/TerrainBoundsDebug"  queue Transparent
include "velt/core.glsl"
pass "Bounds" {
  state { zwrite off  blend SourceAlpha OneMinusSourceAlpha }
  vertex {
    layout(std430) readonly buffer _BoundsList { float boxes[]; };  // lowest and highest corner, colour
    flat out vec4 tint;
    void main() {
      int at = gl_InstanceID * 10;
      vec3 low = vec3(boxes[at], boxes[at + 1], boxes[at + 2]), high = vec3(boxes[at + 3], boxes[at + 4], boxes[at + 5]);
      tint = vec4(boxes[at + 6], boxes[at + 7], boxes[at + 8], boxes[at + 9]);
      gl_Position = velt_WorldToClip(mix(low, high, velt_Position.xyz + 0.5));
    }
  }
  fragment {
    flat in vec4 tint;
    layout(location = 0) out vec4 color;
    void main() { color = tint; }
  }
}
