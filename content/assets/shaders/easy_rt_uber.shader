# Finishes the picture of a model: softer edges before a clear background.
shader "Farshore/PPS/EasyRTUber"
include "velt/core.glsl"
pass "Finish" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex;
    uniform vec4 _Model_RT_Screen_TexelSize;
    in vec2 uv;
    layout(location = 0) out vec4 color;

    vec4 at(float x, float y) { vec4 c = texture(_SourceTex, uv + vec2(x, y) * _Model_RT_Screen_TexelSize.xy); return vec4(c.rgb * c.a, c.a); }

    void main() {
      vec4 here = at(0, 0), around = 0.25 * (at(-0.5, -0.5) + at(0.5, -0.5) + at(-0.5, 0.5) + at(0.5, 0.5));
      // Only where something ends.
      vec4 c = mix(here, around, clamp(4 * length(here - around), 0, 1));
      color = vec4(c.rgb / max(c.a, 0.001), c.a);
    }
  }
}
