# Spreads what is bright over its surroundings.
shader "Farshore/PPS/Diffusion"
include "velt/core.glsl"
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
    uniform vec4 _SampleOffsets[32], _TintColor;  // x, y, weight
    uniform float _SampleCount;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec3 sum = vec3(0);
      for (int i = 0; i < int(_SampleCount); i++)
        sum += texture(_CurrentTex, uv + _SampleOffsets[i].xy).rgb * _SampleOffsets[i].z;
      color = vec4(sum * _TintColor.rgb, 1);
    }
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
