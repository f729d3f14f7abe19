# Spreads what is bright over its surroundings.
shader "Farshore/PPS/Diffusion"
include "velt/core.glsl"
include "shaders/taps.glsl"
pass "Power" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _CurrentTex;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() { vec3 c = texture(_CurrentTex, uv).rgb; color = vec4(c * c, 1); }
  }
}
pass "Blur" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _CurrentTex;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() { color = vec4(blurredAlong(_CurrentTex, uv), 1); }
  }
}
pass "Composite" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _CurrentTex, _DiffusionComposite, _DiffusionY2;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec3 c = texture(_CurrentTex, uv).rgb, veil = 0.5 * (texture(_DiffusionComposite, uv).rgb + texture(_DiffusionY2, uv).rgb);
      // Never darker than before.
      color = vec4(max(c, 1 - (1 - clamp(c, 0, 1)) * (1 - veil)), 1);
    }
  }
}
pass "DownSample" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _CurrentTex;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() { color = texture(_CurrentTex, uv); }
  }
}
