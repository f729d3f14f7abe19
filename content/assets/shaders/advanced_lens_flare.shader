# Streaks: the picture of what is bright grows narrow, and broad again.
shader "Farshore/PPS/AdvancedLensFlare"
include "velt/core.glsl"
include "shaders/bloom.glsl"
pass "Bright" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex;
    uniform vec4 _ALF_Params1;  // threshold, spread
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      // Softer to the upper and lower edge of a light, or broad ones would leave bars.
      float t = 3.0 / textureSize(_SourceTex, 0).y;
      vec3 sum = vec3(0);
      for (int i = -3; i <= 3; i++) {
        vec3 c = texture(_SourceTex, uv + vec2(0, i * t)).rgb;
        sum += c * above(c, _ALF_Params1.x, _ALF_Params1.x * 0.1) * (4 - abs(i));
      }
      color = vec4(sum / 16, 1);
    }
  }
}
pass "Narrow" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec2 t = vec2(1.0 / textureSize(_SourceTex, 0).x, 0);
      color = (3 * (texture(_SourceTex, uv - t) + texture(_SourceTex, uv + t)) + texture(_SourceTex, uv - 3 * t) + texture(_SourceTex, uv + 3 * t)) / 8;
    }
  }
}
pass "Broaden" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex, _OtherTexture;
    uniform vec4 _ALF_Params1;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec2 t = vec2(0.75 / textureSize(_SourceTex, 0).x, 0);
      color = mix(texture(_OtherTexture, uv), 0.5 * (texture(_SourceTex, uv - t) + texture(_SourceTex, uv + t)), _ALF_Params1.y);
    }
  }
}
