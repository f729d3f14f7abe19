# Draws out sideways what is very bright, but for the sun.
shader "Farshore/PPS/BloomLensFlare"
include "velt/core.glsl"
include "shaders/bloom.glsl"
pass "Bright" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex, _CameraDepthTexture;
    uniform vec4 _LensFlareParams2;  // step across and down, threshold, nearest place
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec3 c = texture(_SourceTex, uv).rgb;
      float depth = texture(_CameraDepthTexture, uv).r, away = 1 / (depth * _ZBufferParams.z + _ZBufferParams.w), isSky = step(1, depth);
      color = vec4(c * above(c, _LensFlareParams2.z, _LensFlareParams2.z * 0.25) * clamp(away / _LensFlareParams2.w - 1, 0, 1) * (1 - isSky), 1);
    }
  }
}
pass "Blur" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex;
    uniform vec4 _LensFlareParams2;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec2 way = _LensFlareParams2.xy / vec2(textureSize(_SourceTex, 0));
      color = 0.3 * texture(_SourceTex, uv) + 0.22 * (texture(_SourceTex, uv + way) + texture(_SourceTex, uv - way)) + 0.13 * (texture(_SourceTex, uv + 2.5 * way) + texture(_SourceTex, uv - 2.5 * way));
    }
  }
}
