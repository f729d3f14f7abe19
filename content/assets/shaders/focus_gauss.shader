# Blurs softly what is out of focus: by its distance from the sharp place, from one distance to another, or round a place.
shader "Farshore/PPS/VeltGaussianDepthOfField"
keywords { DOFBLUR_ON | VELT_GAUSSIAN }
include "velt/core.glsl"
include "shaders/focus_gauss.glsl"
pass "Circles" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _CameraDepthTexture;
    uniform vec4 _AreaBlurPos;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      float depth = texture(_CameraDepthTexture, uv).r, away = 1 / (depth * _ZBufferParams.z + _ZBufferParams.w);
#if defined(KW_VELT_GAUSSIAN)
      float blurred = (away - _CoCParams.x) / max(_CoCParams.y - _CoCParams.x, 0.01);
#elif defined(KW_DOFBLUR_ON)
      float sharp = _CoCParams.x * (0.2 + _CoCParams.y), blurred = clamp((abs(away - _CoCParams.x) - sharp * 0.5) / max(sharp, 0.1), 0, 1) * _CoCParams.w;
#else
      vec4 world = velt_MatrixInvVP * vec4(vec3(uv, depth) * 2 - 1, 1);
      float blurred = clamp(distance(world.xyz / world.w, _AreaBlurPos.xyz) / max(_CoCParams.y * 20, 0.1) - 1, 0, 1) * _CoCParams.w;
#endif
      color = vec4(clamp(blurred, 0, 1), 0, 0, 1);
    }
  }
}
pass "Smaller" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    layout(location = 1) out vec4 circle;
    void main() {
      color = texture(_SourceTex, uv);
      circle = vec4(texture(_FullCoCTexture, uv).r, 0, 0, 1);
    }
  }
}
pass "Across" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() { color = vec4(softened(uv, vec2(1, 0)), 1); }
  }
}
pass "Down" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() { color = vec4(softened(uv, vec2(0, 1)), 1); }
  }
}
pass "Together" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _ColorTexture;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() { color = vec4(mix(texture(_ColorTexture, uv).rgb, texture(_SourceInput, uv).rgb, smoothstep(0, 0.6, texture(_FullCoCTexture, uv).r)), 1); }
  }
}
