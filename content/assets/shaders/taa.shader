# Mixes a picture with what those before it have gathered.
shader "Farshore/PPS/TAA"
keywords { ENABLE_MOTION_VECTOR }
include "velt/core.glsl"
pass "Mix" {
  state { cull Off  ztest Always  zwrite off }
  vertex {
    uniform sampler2D _SourceTex;
    uniform mat4 _TAA_ToPrevious;
    out vec4 before;           // where the far end of depth was on the last picture
    flat out vec4 beforeByDepth;
    void main() {
      // What is drawn lacks the last row and column of the picture.
      before = _TAA_ToPrevious * vec4((velt_Position.xy + 1) * (1 - 1 / vec2(textureSize(_SourceTex, 0))) - 1, -1, 1);
      beforeByDepth = _TAA_ToPrevious[2] * 2;
      gl_Position = vec4(velt_Position.xy, 0, 1);
    }
  }
  fragment {
    uniform sampler2D _SourceTex, _TAA_Texture, _CameraDepthTexture;
#ifdef KW_ENABLE_MOTION_VECTOR
    uniform sampler2D _MotionVectorTexture;
#endif
    uniform vec4 _TAA_FinalBlendParameters;  // most and least share of the past, how quickly motion leads from one to the other
    uniform float _TAA_Sharpness;
    in vec4 before;
    flat in vec4 beforeByDepth;
    layout(location = 0) out vec4 color;
    void main() {
      ivec2 at = ivec2(gl_FragCoord.xy);
      vec2 size = vec2(textureSize(_SourceTex, 0)), here = gl_FragCoord.xy / size;
      // Two of its four neighbours are looked up by those that are drawn together with it.
      ivec2 inward = 1 - 2 * (at & 1);
      vec3 c = texelFetch(_SourceTex, at, 0).rgb, sideIn = c + inward.x * dFdxFine(c), sideOut = texelFetch(_SourceTex, max(at - ivec2(inward.x, 0), 0), 0).rgb,
        rowIn = c + inward.y * dFdyFine(c), rowOut = texelFetch(_SourceTex, max(at - ivec2(0, inward.y), 0), 0).rgb;
      vec3 low = min(c, min(min(sideIn, sideOut), min(rowIn, rowOut))), high = max(c, max(max(sideIn, sideOut), max(rowIn, rowOut)));
#ifdef KW_ENABLE_MOTION_VECTOR
      // The edge of what moves goes with it: the nearest of the neighbours knows where to.
      ivec2 nearest = at;
      float depth = texelFetch(_CameraDepthTexture, at, 0).r;
      for (int i = 0; i < 4; i++) {
        ivec2 beside = clamp(at + ivec2(i & 1, i >> 1) * 2 - 1, ivec2(0), ivec2(size) - 1);
        float d = texelFetch(_CameraDepthTexture, beside, 0).r;
        if (d < depth) {
          depth = d;
          nearest = beside;
        }
      }
      vec2 way = -texelFetch(_MotionVectorTexture, nearest, 0).rg, there = here + way;
#else
      vec4 then = before + beforeByDepth * texelFetch(_CameraDepthTexture, at, 0).r;
      vec2 there = then.xy / then.w * 0.5 + 0.5, way = there - here;
#endif
      float kept = mix(_TAA_FinalBlendParameters.x, _TAA_FinalBlendParameters.y, clamp(dot(way, way) * _TAA_FinalBlendParameters.z, 0, 1));
      kept *= float(there == clamp(there, 0, 1));
      // Only what could be here now counts. Where little of the past does, as round someone who walks, the neighbours smooth the edge.
      vec3 gathered = texture(_TAA_Texture, there * size / (size - 1)).rgb, past = clamp(gathered, low, high), off = abs(gathered - past), span = high - low;
      float lost = min(dot(off, vec3(1)) / (dot(span, vec3(1)) + 0.01), 1);
      c = clamp(c + (c - 0.25 * (sideIn + sideOut + rowIn + rowOut)) * mix(_TAA_Sharpness, -0.6, lost), low, high);
      kept *= 1 - 0.5 * lost;
      color = vec4(mix(c, past, kept), 1);
    }
  }
}
