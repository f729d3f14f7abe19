# Mixes a picture with what those before it have gathered, for devices that can look at all neighbours.
shader "Farshore/PPS/TAA_Standalone"
keywords { ENABLE_MOTION_VECTOR }
include "velt/core.glsl"
include "shaders/gathered.glsl"
pass "Mix" {
  state { cull Off  ztest Always  zwrite off }
  vertex {
    uniform sampler2D _SceneColorTexture;
    uniform mat4 _TAA_ToPrevious;
    out vec4 before;           // where the far end of depth was on the last picture
    flat out vec4 beforeByDepth;
    void main() {
      // What is drawn lacks the last row and column of the picture.
      before = _TAA_ToPrevious * vec4((velt_Position.xy + 1) * (1 - 1 / vec2(textureSize(_SceneColorTexture, 0))) - 1, -1, 1);
      beforeByDepth = _TAA_ToPrevious[2] * 2;
      gl_Position = vec4(velt_Position.xy, 0, 1);
    }
  }
  fragment {
    uniform sampler2D _SceneColorTexture, _HistoryTaaTexture, _SceneDepthTexture;
#ifdef KW_ENABLE_MOTION_VECTOR
    uniform sampler2D _MotionVectorTexture;
#endif
    uniform float _TAA_FA_SampleWeights[9], _TAA_FA_PlusWeights[5];  // of the neighbours, row by row; of the nearest ones alone
    uniform float _TAA_F_CurrentFrameWeight;
    uniform vec4 _TAA_V_HistoryBufferSize, _TAA_V_HistoryBufferUVMinMax;
    in vec4 before;
    flat in vec4 beforeByDepth;
    layout(location = 0) out vec4 color;

    void main() {
      ivec2 at = ivec2(gl_FragCoord.xy), last = textureSize(_SceneColorTexture, 0) - 1, nearest = at;
      vec3 now = vec3(0), middle = vec3(0), low = vec3(9), high = vec3(-9), lowest = vec3(9), highest = vec3(-9);
      float depth = 2;
      for (int i = 0; i < 9; i++) {
        ivec2 beside = clamp(at + ivec2(i % 3, i / 3) - 1, ivec2(0), last);
        vec3 c = toOpponents(dimmed(texelFetch(_SceneColorTexture, beside, 0).rgb));
        now += c * _TAA_FA_SampleWeights[i];
        lowest = min(lowest, c);
        highest = max(highest, c);
        if (i % 2 == 1 || i == 4) {
          middle += c * _TAA_FA_PlusWeights[i == 1 ? 0 : i == 7 ? 4 : i - 2];
          low = min(low, c);
          high = max(high, c);
        }
        // The edge of what moves goes with it.
        float d = texelFetch(_SceneDepthTexture, beside, 0).r;
        if (d < depth) {
          depth = d;
          nearest = beside;
        }
      }
      // Corners count half.
      low = 0.5 * (low + lowest);
      high = 0.5 * (high + highest);
      vec2 here = gl_FragCoord.xy / vec2(last + 1);
#ifdef KW_ENABLE_MOTION_VECTOR
      vec2 there = here - texelFetch(_MotionVectorTexture, nearest, 0).rg;
#else
      vec4 then = before + beforeByDepth * texelFetch(_SceneDepthTexture, at, 0).r;
      vec2 there = then.xy / then.w * 0.5 + 0.5;
#endif
      bool isSeen = all(greaterThan(there, vec2(0))) && all(lessThan(there, vec2(1)));
      vec2 kept = clamp(there * vec2(last + 1) * _TAA_V_HistoryBufferSize.zw, _TAA_V_HistoryBufferUVMinMax.xy, _TAA_V_HistoryBufferUVMinMax.zw);
      vec3 past = toOpponents(dimmed(sharpSample(_HistoryTaaTexture, kept, _TAA_V_HistoryBufferSize.xy).rgb));
      // Only what could be here now counts: the past goes straight towards the middle until it could.
      vec3 off = past - middle, room = max(mix(middle - low, high - middle, greaterThan(off, vec3(0))), 0.0001), beyond = abs(off) / room;
      past = middle + off / max(max(beyond.x, max(beyond.y, beyond.z)), 1);
      color = vec4(undimmed(max(fromOpponents(mix(past, now, isSeen ? _TAA_F_CurrentFrameWeight : 1)), 0)), 1);
    }
  }
}
