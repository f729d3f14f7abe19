# The table of colours of a played scene.
shader "Farshore/PPS/LutBuilderLdr"
include "velt/core.glsl"
pass "Table" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform vec4 _Lut_Params, _ChannelMixerRed, _ChannelMixerGreen, _ChannelMixerBlue, _HueSatCon, _Shadows, _Midtones, _Highlights, _ShaHiLimits;
    uniform sampler2D _CutColorGradingLookupLut, _CurveMaster, _CurveRed, _CurveGreen, _CurveBlue, _CurveHueVsHue, _CurveHueVsSat, _CurveSatVsSat, _CurveLumVsSat;
    uniform vec4 _CutColorGradingLookupLutParams;
    uniform float _CutColorGradingLookupLutContrib;
    in vec2 uv;
    layout(location = 0) out vec4 color;

    float at(sampler2D curve, float x) { return texture(curve, vec2(x, 0.5)).r; }
    float brightness(vec3 c) { return dot(c, vec3(0.2126, 0.7152, 0.0722)); }

    vec3 fromStrip(vec3 c) {
      vec3 size = _CutColorGradingLookupLutParams.xyz;
      c.z *= size.z;
      float slice = floor(c.z);
      vec2 place = c.xy * size.z * size.xy + 0.5 * size.xy + vec2(slice * size.y, 0);
      return mix(texture(_CutColorGradingLookupLut, place).rgb, texture(_CutColorGradingLookupLut, place + vec2(size.y, 0)).rgb, c.z - slice);
    }

    void main() {
      vec2 place = uv - _Lut_Params.yz;
      vec3 c = vec3(fract(place.x * _Lut_Params.x), place.y, floor(place.x * _Lut_Params.x) / _Lut_Params.x);
      c *= _Lut_Params.w;
      if (_CutColorGradingLookupLutContrib > 0)
        c = mix(c, fromStrip(clamp(c, 0, 1)), _CutColorGradingLookupLutContrib);
      c = c * c;
      c = vec3(dot(c, _ChannelMixerRed.rgb), dot(c, _ChannelMixerGreen.rgb), dot(c, _ChannelMixerBlue.rgb));
      float light = brightness(c), dark = 1 - smoothstep(_ShaHiLimits.x, _ShaHiLimits.y, light), bright = smoothstep(_ShaHiLimits.z, _ShaHiLimits.w, light);
      c = max(c * (_Shadows.rgb * dark + _Midtones.rgb * (1 - dark - bright) + _Highlights.rgb * bright), 0);
      // Hue, saturation and brightness by their curves.
      float most = max(c.r, max(c.g, c.b)), least = min(c.r, min(c.g, c.b)), wide = most - least + 1e-5;
      float hue = fract((most == c.r ? (c.g - c.b) / wide : most == c.g ? 2 + (c.b - c.r) / wide : 4 + (c.r - c.g) / wide) / 6), rich = wide / (most + 1e-5);
      float change = 8 * at(_CurveHueVsSat, hue) * at(_CurveSatVsSat, rich) * at(_CurveLumVsSat, brightness(c)) * _HueSatCon.y;
      hue += at(_CurveHueVsHue, hue) - 0.5 + _HueSatCon.x;
      vec3 pure = clamp(abs(fract(hue + vec3(0, 0.66667, 0.33333)) * 6 - 3) - 1, 0, 1);
      c = most * mix(vec3(1), pure, clamp(rich * change, 0, 1));
      c = sqrt(clamp(c, 0, 1));
      c = vec3(at(_CurveMaster, c.r), at(_CurveMaster, c.g), at(_CurveMaster, c.b));
      color = vec4(at(_CurveRed, c.r), at(_CurveGreen, c.g), at(_CurveBlue, c.b), 1);
    }
  }
}
