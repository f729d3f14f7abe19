// The colour of the sky in a direction. Water mirrors it too. A shader that includes it has the property _CloudTex.

uniform vec4 Zenith_Color, Sky_Color, Horizon_Color_Middle, SunSide_Color_Inside, CloudColor_Front, CloudColor_Shadow;
uniform vec4 Atmosphere_Color_Mult, Atmosphere_Color_Lerp;  // tints above and at the horizon
uniform float DayTime0_Night1;  // how bright the stars are
uniform float CloudS_ShiftU;    // moves the clouds; 1 is once round
#ifndef LIGHT
uniform vec4 _MainLightPosition, _MainLightColor;
#endif

#ifndef LIGHT
uniform vec4 _MobileFogColor;
uniform float _EnableRain, _EnableMobileFog;
#endif

vec3 inRain(vec3 c) { return mix(c, vec3(dot(c, vec3(0.3, 0.5, 0.2))), 0.7 * _EnableRain); }

float starsIn(vec3 d) {
  vec3 cell = floor(d * 160);
  float chance = fract(sin(dot(cell, vec3(127.1, 311.7, 74.7))) * 43758.5453);
  vec3 off = fract(d * 160) - 0.5;
  return step(0.9965, chance) * smoothstep(0.25, 0.02, dot(off, off)) * (0.4 + 0.6 * fract(chance * 977));
}

vec3 skyOf(vec3 d, bool withDisc) {
  float sun = max(dot(d, _MainLightPosition.xyz), 0);
  float dry = 1 - _EnableRain;
  vec3 c = mix(Horizon_Color_Middle.rgb, Sky_Color.rgb, smoothstep(0, 0.2, d.y));
  c = mix(c, Zenith_Color.rgb, smoothstep(0.12, 0.75, d.y));
  c *= mix(Atmosphere_Color_Lerp.rgb, Atmosphere_Color_Mult.rgb, smoothstep(0, 0.4, d.y));
  float sun3 = sun * sun * sun;
  c = mix(c, SunSide_Color_Inside.rgb, 0.7 * sun3 * sun3 * sun3);
  if (DayTime0_Night1 * dry > 0)
    c += DayTime0_Night1 * starsIn(d) * smoothstep(0.05, 0.4, d.y);
  float k = texture(_CloudTex, d.xz / max(d.y, 0.04) * 0.16 + _Time.y * vec2(0.0004, 0.00013) + vec2(CloudS_ShiftU, 0)).r;
  // Before rain all is one grey cloud with darker patches, that hangs down into the haze.
  vec3 rain = inRain(mix(Sky_Color.rgb, CloudColor_Shadow.rgb, 0.5)) * (0.75 + 0.35 * k), haze = mix(_MobileFogColor.rgb, vec3(0.85 * dot(_MobileFogColor.rgb, vec3(0.3, 0.5, 0.2))), 0.7);
  c = mix(c, mix(rain, haze * 1.08, _EnableMobileFog * (1 - smoothstep(0.12, 0.6, d.y))), _EnableRain);
  float cover = dry * 0.8 * clamp((k - 0.3) / 0.55, 0, 1) * clamp((d.y - 0.03) / 0.27, 0, 1);
  c = mix(c, mix(CloudColor_Shadow.rgb, CloudColor_Front.rgb, k), cover);
  if (withDisc)
    c += _MainLightColor.rgb * (6 * dry * (1 - cover) * smoothstep(0.9995, 0.9997, sun));
  return c;
}
