# Sharpens by the four neighbours, and never beyond them.
shader "Farshore/PPS/Fsr Sharpness"
include "velt/core.glsl"
pass "Sharpen" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex;
    uniform vec4 _FsrRcasConstants;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec2 t = 1 / vec2(textureSize(_SourceTex, 0));
      vec3 e = texture(_SourceTex, uv).rgb, b = texture(_SourceTex, uv + vec2(0, t.y)).rgb, d = texture(_SourceTex, uv - vec2(t.x, 0)).rgb,
        f = texture(_SourceTex, uv + vec2(t.x, 0)).rgb, h = texture(_SourceTex, uv - vec2(0, t.y)).rgb;
      vec3 low = min(min(b, d), min(f, h)), high = max(max(b, d), max(f, h));
      vec3 down = -min(low, e) / (4 * high + 1e-4), up = (1 - max(high, e)) / (4 * low - 4 - 1e-4);
      vec3 room = max(down, up);
      float lobe = clamp(max(room.r, max(room.g, room.b)), -0.1875, 0) * _FsrRcasConstants.x;
      color = vec4((lobe * (b + d + f + h) + e) / (4 * lobe + 1), 1);
    }
  }
}
