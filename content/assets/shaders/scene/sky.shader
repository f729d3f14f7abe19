# The dome: colours by height, clouds, the sun's disc and stars.
shader "Scene/Sky"
properties { _CloudTex texture2D black }
include "velt/core.glsl"
include "shaders/sky.glsl"
pass "Sky" {
  state { cull Off  zwrite off }
  vertex {
    out vec3 direction;
    void main() {
      direction = velt_Position;
      // On the far plane, so that only what nothing covers is drawn.
      vec4 clip = velt_MatrixP * vec4(mat3(velt_MatrixV) * (mat3(velt_MatrixM) * velt_Position), 1);
      gl_Position = clip.xyww;
    }
  }
  fragment {
    in vec3 direction;
    layout(location = 0) out vec4 color;
    void main() { color = vec4(skyOf(normalize(direction), true), 1); }
  }
}
