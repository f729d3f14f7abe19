// The colour of the sky in a direction. Water mirrors it too. A shader that includes it has the property _CloudTex.

uniform vec4 Zenith_Color, Sky_Color, Horizon_Color_Middle, SunSide_Color_Inside, CloudColor_Front, CloudColor_Shadow;
uniform vec4 Atmosphere_Color_Mult, Atmosphere_Color_Lerp;  // tints above and at the horizon
uniform float DayTime0_Night1;  // how bright the stars are
uniform float CloudS_ShiftU, CloudS_ShiftU_AnimetionSpeed;  // move the clouds; 1 is once round, and once round in a second
uniform float Ring_Opacity, Ring_Brightness, Clouds_OpacityH01, WindSpeed_CloudZ;
#ifndef LIGHT
uniform vec4 _MainLightPosition, _MainLightColor;
#endif

#ifndef LIGHT
uniform vec4 _MobileFogColor;
uniform float _EnableRain, _EnableMobileFog;
#endif
uniform float _MobileSkyFogDensity, _MobileSkyFogExp;  // of the haze at the horizon where no pass lays it, and how soon it ends above

vec3 inRain(vec3 c) { return mix(c, vec3(dot(c, vec3(0.3, 0.5, 0.2))), 0.7 * _EnableRain); }

float starsIn(vec3 d) {
  vec3 cell = floor(d * 160);
  float chance = fract(sin(dot(cell, vec3(127.1, 311.7, 74.7))) * 43758.5453);
  vec3 off = fract(d * 160) - 0.5;
  return step(0.988, chance) * smoothstep(0.25, 0.02, dot(off, off)) * (0.15 + 0.85 * pow(fract(chance * 977), 4));
}

// Thin streaks high above the other clouds, and the ring that crosses the whole sky.
vec3 highOver(vec3 c, vec3 d) {
  if (Clouds_OpacityH01 > 0) {
    vec2 at = d.xz / max(d.y + 0.12, 0.1) * vec2(0.05, 0.21) + _Time.y * 0.0012 * max(WindSpeed_CloudZ, 0.2);
    float k = texture(_CloudTex, at).r * texture(_CloudTex, at * 2.3 + 0.37).r;
    c = mix(c, CloudColor_Front.rgb * 1.15, Clouds_OpacityH01 * smoothstep(0.12, 0.5, k) * smoothstep(0.02, 0.3, d.y));
  }
  if (Ring_Opacity > 0) {
    const vec3 axis = vec3(0.36, 0.52, -0.775);
    float off = dot(d, axis) - 0.18, band = smoothstep(0.075, 0.05, abs(off)), grooves = 0.62 + 0.38 * sin(off * 210 + 2 * sin(off * 67));
    float gap = smoothstep(0.004, 0.009, abs(off - 0.017));
    c += Ring_Opacity * max(Ring_Brightness, 0.3) * band * grooves * gap * smoothstep(-0.02, 0.25, d.y) * mix(CloudColor_Front.rgb, SunSide_Color_Inside.rgb, 0.5);
  }
  return c;
}

// What clear sky shows just above the sea.
vec3 horizonOf(vec3 d) {
  float sun = max(dot(d, _MainLightPosition.xyz), 0), sun3 = sun * sun * sun;
  vec3 c = mix(Horizon_Color_Middle.rgb * Atmosphere_Color_Lerp.rgb, SunSide_Color_Inside.rgb, 0.7 * sun3 * sun3 * sun3);
  return mix(c, _MobileFogColor.rgb, _EnableMobileFog * _MobileSkyFogDensity);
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
  if (dry > 0)
    c = mix(c, highOver(c, d), dry);
  float k = texture(_CloudTex, d.xz / max(d.y, 0.04) * 0.16 + _Time.y * vec2(0.0004 + CloudS_ShiftU_AnimetionSpeed, 0.00013) + vec2(CloudS_ShiftU, 0)).r;
  // Before rain all is one grey cloud with darker patches, that hangs down into the haze.
  vec3 rain = inRain(mix(Sky_Color.rgb, CloudColor_Shadow.rgb, 0.5)) * (0.75 + 0.35 * mix(0.5, k, smoothstep(0.04, 0.16, d.y))), haze = mix(_MobileFogColor.rgb, vec3(0.85 * dot(_MobileFogColor.rgb, vec3(0.3, 0.5, 0.2))), 0.7);
  c = mix(c, mix(rain, haze * 1.08, 1 - smoothstep(0.12, 0.6, d.y)), _EnableRain);
  float cover = dry * 0.8 * clamp((k - 0.3) / 0.55, 0, 1) * clamp((d.y - 0.03) / 0.27, 0, 1);
  c = mix(c, mix(CloudColor_Shadow.rgb, CloudColor_Front.rgb, k), cover);
  float low = clamp(1 - _MobileSkyFogExp * d.y, 0, 1);
  c = mix(c, _MobileFogColor.rgb, _EnableMobileFog * dry * _MobileSkyFogDensity * low * low);
  if (withDisc)
    c += _MainLightColor.rgb * (6 * dry * (1 - cover) * smoothstep(0.9995, 0.9997, sun));
  return c;
}
