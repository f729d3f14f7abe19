# A line that runs over the land, with rings of light behind it.
shader "Farshore/PPS/ScanLine"
include "velt/core.glsl"
pass "Line" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex, _CameraDepthTexture, _ScanLineTex, _ScanLineNoise;
    uniform vec4 _ScanLineColor, _ScanLineOverLayColor;
    uniform float _ScanLinePos, _ScanLineMaskRange, _ScanLineSecondRange, _ScanLineInterval, _ScanLineSkyIndex;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec3 scene = texture(_SourceTex, uv).rgb;
      float depth = texture(_CameraDepthTexture, uv).r;
      vec4 place = velt_MatrixInvVP * vec4(vec3(uv, depth) * 2 - 1, 1);
      vec3 way = place.xyz / place.w - _WorldSpaceCameraPos;
      vec2 ground = place.xz / place.w * 0.05;
      float range = max(_ScanLineMaskRange, 0.01), far = length(way) + (texture(_ScanLineNoise, ground).r - 0.5) * range;
      float passed = _ScanLinePos + range - far;
      // The line itself, then rings at equal distances that fade the longer ago it passed.
      float line = smoothstep(0, range * 0.2, passed) * (1 - smoothstep(range * 0.2, range, passed));
      float trail = step(0, passed) * exp(-max(passed, 0) / (range * 10));
      float ring = smoothstep(1 - _ScanLineSecondRange, 1, abs(fract(far / max(_ScanLineInterval, 0.01)) * 2 - 1));
      vec3 light = _ScanLineColor.rgb * texture(_ScanLineTex, ground).rgb * (line * _ScanLineColor.a) + _ScanLineOverLayColor.rgb * (trail * ring * 0.5 * _ScanLineOverLayColor.a);
      // The sky lights up as the line reaches the end of the land.
      color = vec4(scene + (depth < 1 ? light : _ScanLineColor.rgb * _ScanLineColor.a * pow(_ScanLineSkyIndex, 4) * 0.2 * exp(-8 * abs(normalize(way).y))), 1);
    }
  }
}
