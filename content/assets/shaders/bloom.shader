# What is bright, smaller and smaller, and back again.
shader "Farshore/PPS/FastBloom"
keywords { _USE_AREA_BLOOM | _ENABLE_BLOOMDOWNSAMPLE | _ENABLE_BLOOMUPSAMPLE }
include "velt/core.glsl"
include "shaders/bloom.glsl"
pass "Prefilter" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex;
    uniform vec4 _Params;  // spread, most, threshold, half of it
    uniform float _BloomIntensity;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec3 c = min(texture(_SourceTex, uv).rgb, _Params.yyy);
      float glow = _BloomIntensity * above(c, _Params.z, _Params.w);
#ifdef KW_USE_AREA_BLOOM
      glow += areaAt(uv) * _CutBloomIntensity * above(c, _CutParms1.y, _CutParms1.z);
#endif
      color = vec4(c * glow, 1);
    }
  }
}
pass "Down" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec2 t = 1 / vec2(textureSize(_SourceTex, 0));
      color = 0.5 * texture(_SourceTex, uv) + 0.125 * (texture(_SourceTex, uv - t) + texture(_SourceTex, uv + t) + texture(_SourceTex, uv + vec2(t.x, -t.y)) + texture(_SourceTex, uv + vec2(-t.x, t.y)));
    }
  }
}
pass "Up" {
  state { cull Off  ztest Always  zwrite off  blend SourceAlpha OneMinusSourceAlpha }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex;
    uniform vec4 _Params;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec2 t = 0.5 / vec2(textureSize(_SourceTex, 0));
      vec3 c = 0.25 * (texture(_SourceTex, uv - t) + texture(_SourceTex, uv + t) + texture(_SourceTex, uv + vec2(t.x, -t.y)) + texture(_SourceTex, uv + vec2(-t.x, t.y))).rgb;
#ifdef KW_USE_AREA_BLOOM
      color = vec4(c, mix(_Params.x, _CutParms1.w, areaAt(uv)));
#else
      color = vec4(c, _Params.x);
#endif
    }
  }
}
pass "Flares" {
  state { cull Off  ztest Always  zwrite off  blend One One }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() { color = vec4(flaresAt(uv), 0); }
  }
}
