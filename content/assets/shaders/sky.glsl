// The colour of the sky in a direction. Water mirrors it too.

uniform vec4 _SkyZenith, _SkyMiddle, _SkyHorizon, _SkyGlow;
uniform vec4 _CloudColor, _CloudShade;  // alpha of the colour: how much of the sky they cover
uniform vec4 _CloudDrift;               // offset, repeats of the picture for a direction
#ifndef LIGHT
uniform vec4 _MainLightPosition, _MainLightColor;
#endif
uniform float _Stars;
uniform sampler2D _CloudTex;

float starsIn(vec3 d) {
  vec3 cell = floor(d * 160);
  float chance = fract(sin(dot(cell, vec3(127.1, 311.7, 74.7))) * 43758.5453);
  vec3 off = fract(d * 160) - 0.5;
  return step(0.9965, chance) * smoothstep(0.25, 0.02, dot(off, off)) * (0.4 + 0.6 * fract(chance * 977));
}

vec3 skyOf(vec3 d, bool withDisc) {
  float sun = max(dot(d, _MainLightPosition.xyz), 0);
  vec3 c = mix(_SkyHorizon.rgb, _SkyMiddle.rgb, smoothstep(0, 0.2, d.y));
  c = mix(c, _SkyZenith.rgb, smoothstep(0.12, 0.75, d.y));
  float sun3 = sun * sun * sun;
  c = mix(c, _SkyGlow.rgb, 0.7 * sun3 * sun3 * sun3);
  if (_Stars > 0)
    c += _Stars * starsIn(d) * smoothstep(0.05, 0.4, d.y);
  float k = texture(_CloudTex, d.xz / max(d.y, 0.04) * _CloudDrift.z + _CloudDrift.xy).r;
  float cover = 0.8 * clamp((k - 0.3) / 0.55, 0, 1) * clamp((d.y - 0.03) / 0.27, 0, 1);
  c = mix(c, mix(_CloudShade.rgb, _CloudColor.rgb, k), cover);
  if (withDisc)
    c += _MainLightColor.rgb * (6 * (1 - cover) * smoothstep(0.9995, 0.9997, sun));
  return c;
}
