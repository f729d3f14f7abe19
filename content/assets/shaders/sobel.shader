# Fine lines where the picture or its depth jumps.
shader "Farshore/PPS/SobelFilter"
include "velt/core.glsl"
pass "Lines" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex, _CameraDepthTexture;
    uniform vec4 _BufferSizeAndInvSize, _OutlineColor;
    uniform vec4 _Sensitivity;   // strength near and far, distance from one to the other, width
    uniform vec4 _Sensitivity2;  // depth's weight and threshold, colour's weight
    uniform vec4 _Sensitivity3;  // widths of colour and depth
    uniform float _OutlineDebug;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    layout(location = 1) out vec4 line;

    float distanceAt(vec2 at) { return 1 / (texture(_CameraDepthTexture, at).r * _ZBufferParams.z + _ZBufferParams.w); }
    float tone(vec2 at) { return sqrt(dot(texture(_SourceTex, at).rgb, vec3(0.3, 0.59, 0.11))); }

    void main() {
      vec2 t = _BufferSizeAndInvSize.zw * _Sensitivity.w * 0.5, d = t * _Sensitivity3.y, k = t * _Sensitivity3.x;
      float far = distanceAt(uv);
      // Slopes change their depth evenly; only a jump counts.
      float jump = abs(distanceAt(uv - vec2(d.x, 0)) + distanceAt(uv + vec2(d.x, 0)) - 2 * far) + abs(distanceAt(uv - vec2(0, d.y)) + distanceAt(uv + vec2(0, d.y)) - 2 * far);
      float byDepth = clamp(jump / far - _Sensitivity2.y * 0.1, 0, 1) * _Sensitivity2.x * 4;
      float byTone = clamp(abs(tone(uv - k) - tone(uv + k)) + abs(tone(uv + vec2(k.x, -k.y)) - tone(uv + vec2(-k.x, k.y))) - 0.25, 0, 1) * _Sensitivity2.z;
      float ink = clamp((byDepth + byTone) * mix(_Sensitivity.x, _Sensitivity.y, clamp(far / _Sensitivity.z, 0, 1)), 0, 1) * _OutlineColor.a * exp(-far * 0.01);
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
    uniform sampler2D _GBuffer2, _CameraDepthTexture;
    uniform vec4 _BufferSizeAndInvSize, _OutlineColor, _Sensitivity, _Sensitivity2, _Sensitivity3;
    in vec2 uv;
    layout(location = 0) out vec4 light;
    layout(location = 1) out vec4 albedo;

    float distanceAt(vec2 at) { return 1 / (texture(_CameraDepthTexture, at).r * _ZBufferParams.z + _ZBufferParams.w); }
    vec3 facingAt(vec2 at) { return texture(_GBuffer2, at).rgb; }

    void main() {
      vec2 t = _BufferSizeAndInvSize.zw * _Sensitivity.w * 0.5, d = t * _Sensitivity3.y, k = t * _Sensitivity3.z;
      float far = distanceAt(uv);
      float jump = abs(distanceAt(uv - vec2(d.x, 0)) + distanceAt(uv + vec2(d.x, 0)) - 2 * far) + abs(distanceAt(uv - vec2(0, d.y)) + distanceAt(uv + vec2(0, d.y)) - 2 * far);
      float byDepth = clamp(jump / far - _Sensitivity2.y * 0.1, 0, 1) * _Sensitivity2.x * 4;
      float byNormal = clamp(distance(facingAt(uv - k), facingAt(uv + k)) + distance(facingAt(uv + vec2(k.x, -k.y)), facingAt(uv + vec2(-k.x, k.y))) - 0.5, 0, 1) * 0.4 * _Sensitivity2.w;
      float ink = clamp((byDepth + byNormal) * mix(_Sensitivity.x, _Sensitivity.y, clamp(far / _Sensitivity.z, 0, 1)), 0, 1) * _OutlineColor.a * exp(-far * 0.01);
      light = albedo = vec4(vec3(1 - ink), 1);
    }
  }
}
