# Blurs of six widths, each in a colour of its own.
shader "Farshore/PPS/UE Bloom"
keywords { _ENABBLE_FILTER_SAMPLE_ADDITIVE | _ENABLE_ALF | _ENABLE_BLOOMDOWNSAMPLE | _ENABLE_BLOOMUPSAMPLE }
include "velt/core.glsl"
include "shaders/taps.glsl"
include "shaders/bloom.glsl"
pass "Smaller" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec2 t = 0.5 / vec2(textureSize(_SourceTex, 0)), s = vec2(t.x, -t.y);
      color = 0.25 * (texture(_SourceTex, uv - t) + texture(_SourceTex, uv + t) + texture(_SourceTex, uv + s) + texture(_SourceTex, uv - s));
    }
  }
}
pass "Blur" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex, _AdditiveTexture;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      color = vec4(blurredAlong(_SourceTex, uv), 1);
#ifdef KW_ENABBLE_FILTER_SAMPLE_ADDITIVE
      color.rgb += texture(_AdditiveTexture, uv).rgb;
#endif
    }
  }
}
pass "Bright" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex;
    uniform float _BloomThreshold;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec3 c = texture(_SourceTex, uv).rgb;
      color = vec4(c * above(c, _BloomThreshold, _BloomThreshold * 0.5), 1);
    }
  }
}
pass "Together" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex;
    uniform float _BloomIntensity;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      color = vec4(texture(_SourceTex, uv).rgb * _BloomIntensity, 1);
#ifdef KW_ENABLE_ALF
      color.rgb += flaresAt(uv);
#endif
    }
  }
}
