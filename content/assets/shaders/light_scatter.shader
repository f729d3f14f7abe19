# Draws what stands before the sun out, away from it.
shader "Farshore/PPS/LightScatter"
include "velt/core.glsl"
pass "Shafts" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _Occluders;
    uniform vec4 _lightScatterParam1;  // density, reach, light that is left, spread
    uniform vec4 _lightScatterParam2;  // strength is the last
    uniform vec4 _lightScatterParam3;  // the sun on the screen, from above
    uniform vec4 _lightScatterParam4;  // how far the effect has come is the last
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec2 sun = vec2(_lightScatterParam3.x, -_lightScatterParam3.y) * 0.5 + 0.5, way = sun - uv;
      float far = length(way), reach = min(far, _lightScatterParam1.y);
      const int steps = 32;
      vec2 next = way / max(far, 0.001) * reach / steps;
      float first = fract(52.9829 * fract(dot(gl_FragCoord.xy, vec2(0.06711, 0.00584)))), sum = 0, weight = 0;
      for (int i = 0; i < steps; i++) {
        float w = exp(-_lightScatterParam1.x * 0.1 * i / steps);
        sum += w * texture(_Occluders, uv + next * (i + first)).r;
        weight += w;
      }
      float near = exp(-far * 2 / max(_lightScatterParam1.w, 0.01));
      color = vec4(sum / weight * near * (1 - _lightScatterParam1.z) * 2 * _lightScatterParam2.w * (1 - _lightScatterParam4.w));
    }
  }
}
