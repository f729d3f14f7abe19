// What stands loosely moves in the wind. A vertex with an alpha of 1 stands firm.

#ifdef KW_WIND
uniform vec4 _WindDirVector;
uniform float _WindAmplify;           // up to 50 in a storm
uniform float _WindFrequency, _WindMganagerTime, _WindCurveIntensity;
uniform float _WindCurveIntensityArray[16];   // a wave of wind, place by place

// Waves run over the land one after the other, 70 metres each.
float windWave(vec2 p) {
  float at = fract(dot(p, _WindDirVector.xz) / 70) * 16;
  int i = int(at);
  return mix(1, mix(_WindCurveIntensityArray[i], _WindCurveIntensityArray[(i + 1) & 15], fract(at)), _WindCurveIntensity);
}
#endif

#ifdef KW_TREE_WIND
uniform vec4 _Z_ST_WindVector, _Z_ST_WindGlobal, _Z_ST_WindBranch, _Z_ST_WindBranchTwitch, _Z_ST_WindBranchAnchor, _Z_ST_WindLeaf1Ripple, _Z_ST_WindLeaf1Tumble, _Z_ST_WindLeaf1Twitch;
#endif

// A tree or bush, or a flag. Its trunk bends, branches swing, leaves tremble.
vec3 treeInWind(vec3 world, vec3 foot, float firm) {
#ifdef KW_WIND
#ifdef KW_TREE
  float up = max(world.y - foot.y, 0);
#else
  const float up = 0;
#endif
  float loose = 1 - firm, own = dot(foot.xz, vec2(0.37, 0.71));
#ifdef KW_TREE_WIND
  vec3 ahead = _Z_ST_WindVector.xyz;
  float wave = windWave(foot.xz);
  float bend = 0.004 * (1 + 3 * _Z_ST_WindVector.w * _Z_ST_WindVector.w) * pow(up, _Z_ST_WindGlobal.w) * _Z_ST_WindGlobal.y * wave * (1 + 0.5 * sin(6.28 * _Z_ST_WindGlobal.x + own));
  // Each part of the crown swings by itself, and twitches now and then.
  float part = dot(floor(world * 0.6), vec3(1.7, 2.3, 3.1)) + own, swing = sin(6.28 * _Z_ST_WindBranch.x * 0.5 + part);
  swing += _Z_ST_WindBranchTwitch.x * 0.4 * sin(6.28 * _Z_ST_WindBranch.z * 0.5 / _Z_ST_WindBranchTwitch.y + 3 * part);
  vec3 leaf = sin(6.28 * vec3(_Z_ST_WindLeaf1Ripple.x, _Z_ST_WindLeaf1Tumble.x, _Z_ST_WindLeaf1Twitch.z) * 1.3 + world.zxy * 4);
  return world + ahead * bend + loose * (_Z_ST_WindBranchAnchor.xyz * (0.16 * _Z_ST_WindBranch.y * wave * (0.7 + swing)) + leaf * (1.2 * _Z_ST_WindLeaf1Ripple.y));
#else
  float strength = 0.02 * _WindAmplify * windWave(foot.xz), t = _WindMganagerTime;
  float sway = mix(sin(1.1 * t + own), sin(2.6 * t + own + world.y), min(_WindFrequency, 1));
  return world + _WindDirVector.xyz * (strength * (0.003 * up * up + loose * (0.5 + 0.3 * sway))) + vec3(0, loose * strength * 0.15 * sin(3 * t + world.x + world.z), 0);
#endif
#else
  return world;
#endif
}

// Grass and flowers.
vec3 plantInWind(vec3 world, float firm) {
  float loose = 1 - firm;
#ifdef KW_WIND
  float lean = windWave(world.xz) * min(0.011 * _WindAmplify, 0.4), t = _WindMganagerTime;
  float tremble = 0.05 + 0.3 * lean;
  world += loose * lean * vec3(_WindDirVector.x, -0.4 * lean, _WindDirVector.z);
  world.xz += loose * tremble * vec2(sin(1.7 * t + world.x * 0.35 + world.z * 0.2), 0.6 * mix(sin(2.3 * t + world.z * 0.5), sin(5.1 * t + world.x + world.z), min(_WindFrequency, 1)));
#else
  world.xz += loose * 0.12 * vec2(sin(_Time.y * 1.7 + world.x * 0.35 + world.z * 0.2), 0.6 * sin(_Time.y * 2.3 + world.z * 0.5));
#endif
  return world;
}
