# Lines that run from the edges of the picture towards its middle.
shader "Farshore/Effect/SpeedLine"  queue Transparent
properties {
  _MainColor         color hdr 1 1 1 1
  _DissolveValue     float 0           # from whole to gone
  _MainTexTransform  vector 70 1 0 1   # lines round the picture, how far they reach, sine and cosine of their turn
}
include "velt/core.glsl"
pass "Effect" tag "Effect" {
  state { blend SourceAlpha One  cull Off  zwrite off  ztest Always }
  vertex {
    out vec2 uv;
    void main() {
      uv = velt_UV0.xy;
      gl_Position = velt_ObjectToClip(velt_Position);
    }
  }
  fragment {
    in vec2 uv;
    layout(location = 0) out vec4 color;
    float chance(float n) { return fract(sin(n * 91.7) * 4375.85); }
    void main() {
      vec2 d = uv - 0.5, turned = vec2(d.x * _MainTexTransform.w - d.y * _MainTexTransform.z, d.x * _MainTexTransform.z + d.y * _MainTexTransform.w);
      float way = (atan(turned.y, turned.x) * 0.15915494 + 0.5) * _MainTexTransform.x, line = floor(way);
      float from = mix(0.16, 0.4, chance(line + 0.5)) / max(_MainTexTransform.y, 0.01) + _DissolveValue * 0.5;
      float seen = smoothstep(from, from + 0.12, length(d)) * smoothstep(0.5, 0.1, abs(fract(way) - 0.5)) * step(0.45, chance(line)) * (1 - _DissolveValue);
      color = vec4(_MainColor.rgb, _MainColor.a * seen);
    }
  }
}
