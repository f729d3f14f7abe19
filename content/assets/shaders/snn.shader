# Smooths surfaces and keeps edges: of each pair of opposite neighbours the one counts that is more like the middle.
shader "Farshore/PPS/SNN"
include "velt/core.glsl"
pass "Paint" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex, _CameraDepthTexture;
    uniform vec4 SNNFilterParameter0;  // steps in pixels; near: share, least difference of an edge
    uniform vec4 SNNFilterParameter1;  // strength; far: share, least difference; metres from near to far
    in vec2 uv;
    layout(location = 0) out vec4 color;

    const vec2 ways[6] = vec2[](vec2(1, 0), vec2(0, 1), vec2(0.7, 0.7), vec2(0.7, -0.7), vec2(0.45, 0.2), vec2(-0.2, 0.45));

    float brightness(vec3 c) { return sqrt(dot(c, vec3(0.299, 0.587, 0.114))); }

    void main() {
      vec3 c = texture(_SourceTex, uv).rgb;
      float away = 1 / (texture(_CameraDepthTexture, uv).r * _ZBufferParams.z + _ZBufferParams.w), far = clamp(away / max(SNNFilterParameter1.w, 0.01), 0, 1);
      float share = SNNFilterParameter1.x * mix(SNNFilterParameter0.z, SNNFilterParameter1.y, far), edge = mix(SNNFilterParameter0.w, SNNFilterParameter1.z, far);
      color = vec4(c, 1);
      if (share < 0.01)
        return;
      vec2 t = SNNFilterParameter0.xy / vec2(textureSize(_SourceTex, 0));
      float middle = brightness(c), all = 1;
      vec3 sum = c;
      for (int i = 0; i < 6; i++) {
        vec3 a = texture(_SourceTex, uv + ways[i] * t).rgb, b = texture(_SourceTex, uv - ways[i] * t).rgb;
        float offA = abs(brightness(a) - middle), offB = abs(brightness(b) - middle), weight = 1 - smoothstep(edge, 2 * edge + 0.001, min(offA, offB));
        sum += weight * (offA < offB ? a : b);
        all += weight;
      }
      color.rgb = mix(c, sum / all, share);
    }
  }
}
