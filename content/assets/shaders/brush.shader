# Draws one dab of a brush and leaves all else of the target.
shader "Farshore/Brush"
include "velt/core.glsl"
pass "Dab" {
  state { cull Off  ztest Always  zwrite off  blend SourceAlpha OneMinusSourceAlpha }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _MainTex, _BrushTex;
    uniform vec4 _UV;  // where its middle is
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      // A tenth of its own size on a full screen.
      vec2 at = (uv - _UV.xy) * vec2(textureSize(_MainTex, 0)) * 10 / vec2(textureSize(_BrushTex, 0)) + 0.5;
      color = at == clamp(at, 0, 1) ? texture(_BrushTex, at) : vec4(0);
    }
  }
}
