# Fine lines where the picture or its depth jumps.
shader "Farshore/PPS/SobelFilter"
include "velt/core.glsl"
include "shaders/ink.glsl"
pass "Lines" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex;
    uniform float _OutlineDebug;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    layout(location = 1) out vec4 line;

    float tone(vec2 at) { return sqrt(dot(texture(_SourceTex, at).rgb, vec3(0.3, 0.59, 0.11))); }

    void main() {
      vec2 k = _BufferSizeAndInvSize.zw * _Sensitivity.w * 0.5 * _Sensitivity3.x;
      vec3 edge = edgeAt(uv);
      float byTone = clamp(abs(tone(uv - k) - tone(uv + k)) + abs(tone(uv + vec2(k.x, -k.y)) - tone(uv + vec2(-k.x, k.y))) - 0.25, 0, 1) * _Sensitivity2.z;
      float ink = inkOf(edge.x + byTone * edge.z, edge.y);
      line = vec4(ink);
      color = _OutlineDebug > 0 ? vec4(vec3(1 - ink), 1) : vec4(mix(texture(_SourceTex, uv).rgb, _OutlineColor.rgb, ink), 1);
    }
  }
}
# Where the sun's light comes later: darkens what things are made of and the light that is there.
pass "Ink" {
  state { cull Off  ztest Always  zwrite off  blend TargetColor Zero }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _GBuffer2;
    in vec2 uv;
    layout(location = 0) out vec4 light;
    layout(location = 1) out vec4 albedo;

    vec3 facingAt(vec2 at) { return textureLod(_GBuffer2, at, 0).rgb; }
    // What faces elsewhere for a texel or two, such as the gap between boards, would come as a row of dots.
    float turn(vec2 k) { return min(distance(facingAt(uv - k), facingAt(uv + k)), distance(facingAt(uv - 4 * k), facingAt(uv + 4 * k))); }

    void main() {
      vec2 k = _BufferSizeAndInvSize.zw * _Sensitivity.w * 0.5 * _Sensitivity3.z;
      vec3 edge = edgeAt(uv);
      float byNormal = clamp(turn(k) + turn(vec2(k.x, -k.y)) - 0.5, 0, 1) * 0.4 * _Sensitivity2.w;
      light = albedo = vec4(vec3(1 - inkOf(edge.x + byNormal * edge.z, edge.y)), 1);
    }
  }
}
# How far all has moved on the screen. A line goes with the nearest thing within its width.
pass "Motion" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _MotionVectorTexture;
    in vec2 uv;
    layout(location = 0) out vec4 color;

    void main() {
      vec2 d = _BufferSizeAndInvSize.zw * _Sensitivity.w * 0.5 * _Sensitivity3.y, at = uv;
      vec3 edge = edgeAt(uv);
      float nearest = edge.y;
      for (int i = 0; i < 4 && edge.x > 0; i++) {
        vec2 beside = uv + d * vec2(i & 1, i >> 1) * 2 - d;
        float far = distanceAt(beside);
        if (far < nearest) {
          nearest = far;
          at = beside;
        }
      }
      color = textureLod(_MotionVectorTexture, at, 0);
    }
  }
}
