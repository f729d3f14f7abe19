// Effects that are laid over a finished picture in one go.
#ifdef VELT_FRAGMENT

uniform sampler2D _SourceTex;
uniform vec4 _Screen_TexelSize;
uniform vec4 GrayFilterParms;        // on, inverted, strength
uniform vec4 _DarkColor;
uniform float _DarkWeight;
uniform vec4 _WhiteBalance;
uniform vec4 _ZHalationIntensity, _ZHalationPosition, _ZHalationLightColor, _ZHalationSkyColor;

#ifdef KW_ARTFILTER
uniform vec4 _ArtFilterSwitchParams;     // split colours, shimmering air, lens, adjustment
uniform vec4 _ArtFilterSwitchParams_02;  // grain, picture over the screen, dark edges
uniform vec4 _RGBSplitParms;
uniform vec4 _Distortion_Params1, _Distortion_Params2;
uniform float _Enable_Edge;
uniform vec4 _ColorAdjustment_Params1, _ColorAdjustment_Params2;
uniform vec4 _VignetteTypeParms, _Vignette_Params1, _Vignette_Params2;
uniform vec4 _FilmGrain_Params1, _FilmGrain_Params2;
uniform float _FilmGrain_Params3;
uniform vec4 _ScreenEffectParms01, _ScreenEffectParms02, _ScreenEffectParms03, _ScreenEffectColor;
uniform vec4 _NoiseTexST, _MaskTextureST;
uniform float _AirBlendMode, _UseTexPolar, _WarpIntensity, _WarpSpeedU, _WarpSpeedV, _UseMask, _UseMaskPolar, _MaskSpeedU, _MaskSpeedV, _Proportion;

float aspect() { return _Screen_TexelSize.z / _Screen_TexelSize.w; }

// Angle and distance round the middle.
vec2 polar(vec2 uv, float keepsProportion) {
  vec2 d = (uv - 0.5) * vec2(keepsProportion > 0 ? aspect() : 1, 1);
  return vec2(atan(d.y, d.x) * 0.15915494 + 0.5, length(d) * 2);
}

vec2 throughAir(vec2 uv) {
  vec2 at = (_UseTexPolar > 0 ? polar(uv, _Proportion) : uv) * _NoiseTexST.xy + _NoiseTexST.zw + vec2(_WarpSpeedU, _WarpSpeedV);
  vec2 bend = (vec2(texture(_NoiseTex, at).r, texture(_NoiseTex, at.yx + 0.37).r) - 0.5) * _WarpIntensity * 0.1;
  if (_UseMask > 0)
    bend *= texture(_MaskTexture, (_UseMaskPolar > 0 ? polar(uv, _Proportion) : uv) * _MaskTextureST.xy + _MaskTextureST.zw + vec2(_MaskSpeedU, _MaskSpeedV)).r;
  return uv + bend;
}

vec2 throughLens(vec2 uv) {
  vec2 d = (uv - 0.5) * _Distortion_Params2.z + 0.5;
  vec2 axis = _Distortion_Params1.zw * (d - 0.5 - _Distortion_Params1.xy * 0.5);
  float r = length(axis);
  if (r < 1e-5)
    return d;
  float stretch = _Distortion_Params2.w > 0 ? tan(r * _Distortion_Params2.x) / (r * _Distortion_Params2.y) : _Distortion_Params2.x / r * atan(r * _Distortion_Params2.y);
  return d + axis * (stretch - 1);
}

vec3 adjusted(vec3 c) {
  c *= _ColorAdjustment_Params1.x * _ColorAdjustment_Params2.rgb;
  c = max((c - 0.4135884) * _ColorAdjustment_Params1.z + 0.4135884, 0);
  return max(mix(vec3(dot(c, vec3(0.2126729, 0.7151522, 0.072175))), c, _ColorAdjustment_Params1.y), 0);
}

vec3 withDarkEdges(vec3 c, vec2 uv) {
  vec2 d = abs(uv - _Vignette_Params2.xy) * _Vignette_Params2.z;
  d.x *= _Vignette_Params1.w;
  float light = pow(clamp(1 - dot(d, d), 0, 1), _Vignette_Params2.w * 5);
  return c * mix(_Vignette_Params1.rgb, _VignetteTypeParms.x > 0 ? _VignetteTypeParms.yzw : vec3(1), light);
}

vec3 withGrain(vec3 c, vec2 uv) {
  float grain = (texture(_FilmGrain_Texture, uv * _FilmGrain_Params1.zw + vec2(_FilmGrain_Params2.w, _FilmGrain_Params3)).r - 0.5) * 2;
  float response = 1 - sqrt(clamp(dot(c, vec3(0.2126729, 0.7151522, 0.072175)), 0, 1));
  return max(c + c * _FilmGrain_Params2.rgb * grain * _FilmGrain_Params1.x * mix(1, response, _FilmGrain_Params1.y), 0);
}

vec3 withEffect(vec3 c, vec2 uv) {
  vec2 at = _ScreenEffectParms03.x > 0 ? polar(uv, _ScreenEffectParms03.y) : uv;
  float ink = texture(_ScreenEffect_NoiseTex, at * _ScreenEffectParms02.xy + _ScreenEffectParms02.zw + _ScreenEffectParms03.zw * _Time.y).r;
  float away = length((uv - 0.5 - _ScreenEffectParms01.zw) * 2);
  return mix(c, _ScreenEffectColor.rgb, _ScreenEffectColor.a * _ScreenEffectParms01.x * ink * smoothstep(_ScreenEffectParms01.y, _ScreenEffectParms01.y + 0.6, away));
}
#endif

// Shade in the air.
#ifdef KW_ENABLE_VOLUMETRICSHADOW
uniform sampler2D _VolumetricShadowTex;
uniform vec4 _VolumetricShadowColor;
#endif
#ifdef KW_ENABLE_LIGHTSCATTERING_VOLUMETRICSHADOW
uniform sampler2D _LightScatteringTex;
uniform vec4 _LightScatteringColor;
#endif
#ifdef KW_ENABLE_BLOOM
uniform sampler2D _BloomTex, _BloomMaskTex;
#endif
#ifdef KW_ENABLE_BLOOMLENSFLARE
uniform sampler2D _AnamorphicLensFlare_Texture;
uniform vec4 _ALF_Params2;  // colour, strength
#endif
#ifdef KW_ENABLE_LENSFLARE
uniform sampler2D _LensFlareTex;
uniform float _LensFlareIntensity, _LensFlareOcclusion;   // how far they have come in
#endif
#ifdef KW_ENABLE_VIGNETTE
uniform sampler2D _VignetteTex;
uniform float _TopMultiWeight;  // how much of the upper tint darkens what is there, and is not laid over it
#endif

#ifdef KW_ENABLE_UBER_COLOR_GRADING
uniform sampler3D _CurrentLut3D, _TargetsLut3D, _IndoorsLut3D;
uniform float _LutAlpha, _ColorGradingGreyScale, _IndoorDensity;
#ifdef KW_ENABLE_OVERRIDE_LUT
uniform sampler3D _OverrideLut3D;
uniform sampler2D _CutColorGradingLDRLut;
uniform float _ENABLE_CUT_SCENE_COLOR_GRADING;
uniform vec4 _CutColorGradingLDRLutParams;

vec3 fromStrip(sampler2D strip, vec3 c, vec3 params) {
  c.z *= params.z;
  float slice = floor(c.z);
  vec2 uv = c.xy * params.z * params.xy + 0.5 * params.xy + vec2(slice * params.y, 0);
  return mix(texture(strip, uv).rgb, texture(strip, uv + vec2(params.y, 0)).rgb, c.z - slice);
}
#endif

// Tables take and give colours as on a screen.
vec3 graded(vec3 c) {
  c = sqrt(clamp(c, 0, 1));
  float size = textureSize(_CurrentLut3D, 0).x;
  vec3 at = c * ((size - 1) / size) + 0.5 / size;
#ifdef KW_ENABLE_OVERRIDE_LUT
  c = _ENABLE_CUT_SCENE_COLOR_GRADING > 0 ? fromStrip(_CutColorGradingLDRLut, c, _CutColorGradingLDRLutParams.xyz) : texture(_OverrideLut3D, at).rgb;
#elif defined(KW_ENABLE_COLOR_GRADING_CROSS)
  c = mix(texture(_CurrentLut3D, at).rgb, texture(_TargetsLut3D, at).rgb, _LutAlpha);
#else
  c = texture(_TargetsLut3D, at).rgb;
#endif
  // Rooms have colours of their own.
  if (_IndoorDensity > 0)
    c = mix(c, texture(_IndoorsLut3D, at).rgb, _IndoorDensity);
  c = mix(c, vec3(dot(c, vec3(0.299, 0.587, 0.114))), _ColorGradingGreyScale);
  return c * c;
}
#endif

#ifdef KW_ENABLE_FXAA
float brightness(vec3 c) { return sqrt(dot(c, vec3(0.299, 0.587, 0.114))); }

// Blurs along edges where the brightness jumps.
vec3 pictureAt(vec2 uv) {
  vec2 t = 1 / vec2(textureSize(_SourceTex, 0));
  vec3 middle = texture(_SourceTex, uv).rgb;
  float m = brightness(middle), nw = brightness(texture(_SourceTex, uv + vec2(-t.x, t.y)).rgb), ne = brightness(texture(_SourceTex, uv + t).rgb),
    sw = brightness(texture(_SourceTex, uv - t).rgb), se = brightness(texture(_SourceTex, uv + vec2(t.x, -t.y)).rgb);
  float low = min(m, min(min(nw, ne), min(sw, se))), high = max(m, max(max(nw, ne), max(sw, se)));
  if (high - low < max(0.05, high * 0.125))
    return middle;
  vec2 along = vec2(sw + se - nw - ne, nw + sw - ne - se);
  along = clamp(along / (min(abs(along.x), abs(along.y)) + max((nw + ne + sw + se) * 0.03125, 0.0078125)), -8, 8) * t;
  vec3 near = 0.5 * (texture(_SourceTex, uv - along / 6).rgb + texture(_SourceTex, uv + along / 6).rgb);
  vec3 wide = near * 0.5 + 0.25 * (texture(_SourceTex, uv - along * 0.5).rgb + texture(_SourceTex, uv + along * 0.5).rgb);
  float b = brightness(wide);
  return b < low || b > high ? near : wide;
}
#else
vec3 pictureAt(vec2 uv) { return texture(_SourceTex, uv).rgb; }
#endif

// Linear sRGB and the answers of the three kinds of cones in the eye.
const mat3 toCones = mat3(0.390405, 0.0708416, 0.0231082, 0.549941, 0.963172, 0.128021, 0.00892632, 0.00135775, 0.936245);
const mat3 fromCones = mat3(2.85847, -0.210182, -0.041812, -1.62879, 1.1582, -0.118169, -0.024891, 0.000324281, 1.06867);

uniform float _EnablePostRain, _RainSpeed, _RainScale, _RainContrast;
uniform vec4 _RainColor, velt_AmbientSky, qjx_VolumeDensity;

// Drops that fall past the eye, in two distances.
float rainBefore(vec2 uv) {
  float drops = 0;
  for (int i = 0; i < 2; i++) {
    vec2 at = vec2((uv.x + uv.y * 0.06) * (90 + 70 * i), uv.y * (3 + 2 * i)) * _RainScale;
    float column = floor(at.x), chance = fract(sin(column * 91.7 + i * 17.3) * 4375.85);
    float fall = fract(at.y + _Time.y * _RainSpeed * (2.2 + chance) + chance * 7);
    drops += step(0.55, fract(chance * 53.1)) * smoothstep(0.6 / _RainContrast, 0, abs(fract(at.x) - 0.5)) * smoothstep(0.75, 1, fall) * (0.5 - 0.2 * i);
  }
  return drops;
}

vec3 finished(vec2 uv) {
  vec2 at = uv;
#ifdef KW_ARTFILTER
  if (_ArtFilterSwitchParams.y > 0)
    at = throughAir(at);
  if (_ArtFilterSwitchParams.z > 0)
    at = throughLens(at);
#endif
  vec3 c = pictureAt(at);
#ifdef KW_ARTFILTER
  if (_ArtFilterSwitchParams.x > 0) {
    float shift = _RGBSplitParms.y * 0.05 * clamp(length(uv - 0.5) * 2 + _RGBSplitParms.z, 0, 1);
    c.r = texture(_SourceTex, at + vec2(shift, 0)).r;
    c.b = texture(_SourceTex, at - vec2(shift, 0)).b;
  }
#endif
#ifdef KW_ENABLE_VOLUMETRICSHADOW
  c = mix(c, _VolumetricShadowColor.rgb, texture(_VolumetricShadowTex, at).r);
#endif
#ifdef KW_ENABLE_LIGHTSCATTERING_VOLUMETRICSHADOW
  c = mix(c, _LightScatteringColor.rgb, texture(_LightScatteringTex, at).r);
#endif
#ifdef KW_ENABLE_BLOOM
  c += texture(_BloomTex, at).rgb * (_BloomMaskWeight < 1 ? mix(1, _BloomMaskWeight, texture(_BloomMaskTex, at).r) : 1);
#endif
#ifdef KW_ENABLE_BLOOMLENSFLARE
  c += texture(_AnamorphicLensFlare_Texture, at).rgb * _ALF_Params2.rgb * _ALF_Params2.w;
#endif
#ifdef KW_ENABLE_LENSFLARE
  c += texture(_LensFlareTex, uv).rgb * (_LensFlareIntensity * _LensFlareOcclusion);
#endif
#ifdef KW_ENABLE_VIGNETTE
  vec4 edge = texture(_VignetteTex, uv);
  vec3 plain = c;
  c = mix(c, edge.rgb, edge.a);
  if (_TopMultiWeight > 0 && uv.y > 0.5)
    c = mix(c, plain * mix(vec3(1), edge.rgb, edge.a), _TopMultiWeight);
#endif
#ifdef KW_ARTFILTER
  // Beyond its edge the picture is dark, or goes on as it ended.
  if (_ArtFilterSwitchParams.z > 0 && at != clamp(at, 0, 1))
    c *= 1 - _Enable_Edge;
  c = max(fromCones * (toCones * c * _WhiteBalance.rgb), 0);
  if (_ArtFilterSwitchParams.w > 0)
    c = adjusted(c);
#endif
#ifdef KW_ENABLE_UBER_COLOR_GRADING
  c = graded(c);
#else
  // What the tables do, roughly.
  float tone = dot(c, vec3(0.3, 0.59, 0.11));
  c = max(tone + (c - tone) * 1.06, 0) * (0.86 + 0.18 * min(tone * 4, 1));
#endif
#ifdef KW_POST_RAIN
  // None in rooms.
  c += _RainColor.rgb * (_EnablePostRain * (1 - qjx_VolumeDensity.w) * min(2 * velt_AmbientSky.g, 1) * rainBefore(uv));
#endif
  c = min(c, 1);
  c *= 1.16 - 0.2 * c;
#ifdef KW_ARTFILTER
  if (_ZHalationIntensity.x > 0) {
    float near = exp(-_ZHalationIntensity.y * 3 * distance(uv, _ZHalationPosition.xy));
    c += _ZHalationIntensity.x * (near * _ZHalationLightColor.rgb + (1 - near) * _ZHalationSkyColor.rgb);
  }
  if (_ArtFilterSwitchParams_02.y > 0)
    c = withEffect(c, uv);
  if (_ArtFilterSwitchParams_02.z > 0)
    c = withDarkEdges(c, uv);
  if (_ArtFilterSwitchParams_02.x > 0)
    c = withGrain(c, uv);
  if (GrayFilterParms.x > 0) {
    float gray = dot(c, vec3(0.2126729, 0.7151522, 0.072175));
    c = mix(c, vec3(GrayFilterParms.y > 0 ? 1 - gray : gray), GrayFilterParms.z);
  }
#endif
  return mix(c, _DarkColor.rgb, _DarkWeight);
}
#endif
