# Where grass lies down, seen from above: 1 on the ground, 0 upright.
shader "Farshore/PPS/Only Color"
include "velt/core.glsl"
pass "Stamp" {
  state { cull Off  ztest Always  zwrite off }
  vertex {
    uniform mat4 _GRASS_M, _GRASS_V, _GRASS_P;
    out vec2 off;
    void main() {
      off = velt_Position.xz;
      gl_Position = _GRASS_P * _GRASS_V * _GRASS_M * vec4(velt_Position, 1);
    }
  }
  fragment {
    uniform sampler2D _GrassOffsetRTOffset;
    in vec2 off;
    layout(location = 0) out vec4 color;
    void main() { color = max(texelFetch(_GrassOffsetRTOffset, ivec2(gl_FragCoord.xy), 0), vec4(smoothstep(0.53, 0.2, length(off)))); }
  }
}
pass "Fade" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D GrassOffsetRT;
    uniform vec4 OffsetParam;  // what rises again, then how far the picture moves on
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec2 at = uv - OffsetParam.yz, inside = step(0, at) * step(at, vec2(1));
      color = vec4(max(texture(GrassOffsetRT, at).r * inside.x * inside.y - OffsetParam.x, 0));
    }
  }
}
pass "Copy" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { void main() { gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _GrassOffsetRTOffset;
    layout(location = 0) out vec4 color;
    void main() { color = texelFetch(_GrassOffsetRTOffset, ivec2(gl_FragCoord.xy), 0); }
  }
}
