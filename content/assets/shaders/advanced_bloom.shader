# What is bright, smaller and smaller, and back again. Each smaller picture is blurred both ways.
shader "Farshore/PPS/AdvancedBloom"
keywords { _USE_AREA_BLOOM | _BLOOM_HQ | _ENABLE_BLOOMDOWNSAMPLE | _ENABLE_BLOOMUPSAMPLE }
include "velt/core.glsl"
include "shaders/bloom.glsl"
include "shaders/advanced_bloom.glsl"
pass "Prefilter" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform vec4 _Bloom_Params, _CutParms3;  // strength, colour
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec3 c = min(texture(_SourceTex, uv).rgb, _Params.yyy), glow = _Bloom_Params.x * _Bloom_Params.yzw * above(c, _Params.z, _Params.w);
#ifdef KW_USE_AREA_BLOOM
      glow += areaAt(uv) * _CutParms3.x * _CutParms3.yzw * above(c, _CutParms1.y, _CutParms1.z);
#endif
      color = vec4(c * glow, 1);
    }
  }
}
pass "Across" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    in vec2 uv;
    layout(location = 0) out vec4 color;
    // A pixel of the target is two wide.
    void main() { color = vec4(blurred(uv, vec2(2, 0)), 1); }
  }
}
pass "Down" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() { color = vec4(blurred(uv, vec2(0, 1)), 1); }
  }
}
pass "Up" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() { color = vec4(withWider(uv), 1); }
  }
}
pass "Copy" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() { color = texture(_SourceTex, uv); }
  }
}
pass "UpWithFlares" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() { color = vec4(withWider(uv) + flaresAt(uv), 1); }
  }
}
