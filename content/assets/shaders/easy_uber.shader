# The last draw of a camera's picture: tables of colours, glow, and the effects of the moment.
shader "Farshore/PPS/EasyUber"
properties {
  _BloomMaskWeight        float 1   # share of the glow that lies over people
  _NoiseTex               texture2D gray
  _MaskTexture            texture2D white
  _ScreenEffect_NoiseTex  texture2D black
  _FilmGrain_Texture      texture2D gray
}
keywords { _ARTFILTER | _POST_RAIN | _ENABLE_FXAA | _ENABLE_BLOOM | _ENABLE_BLOOMLENSFLARE | _ENABLE_LENSFLARE | _ENABLE_VIGNETTE | _ENABLE_UBER_COLOR_GRADING | _ENABLE_COLOR_GRADING_CROSS | _ENABLE_OVERRIDE_LUT | _ENABLE_VOLUMETRICSHADOW | _ENABLE_LIGHTSCATTERING_VOLUMETRICSHADOW | _ENABLE_DITHERING }
include "velt/core.glsl"
include "shaders/uber.glsl"
pass "Picture" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    in vec2 uv;
    layout(location = 0) out vec4 color;
#ifdef KW_ENABLE_DITHERING
    uniform sampler2D _DitheringTex;
    uniform vec4 _Dithering_Params1;
    uniform float _Dithering_Params2;

    void main() {
      vec3 c = finished(uv);
      // By up to a step of the screen, so that the sky at night has no bands.
      color = vec4(c + sqrt(max(c, 0)) * ((texture(_DitheringTex, uv * _Dithering_Params1.xy + _Dithering_Params1.zw).r - 0.5) * _Dithering_Params2 * 4 / 255), 1);
    }
#else
    void main() { color = vec4(finished(uv), 1); }
#endif
  }
}
pass "People" {
  state { cull Off  ztest Always  zwrite off  stencil ref=8 read=8 comp=Equal }
  vertex   { void main() { gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    layout(location = 0) out vec4 color;
    void main() { color = vec4(1); }
  }
}
