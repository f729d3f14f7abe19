// Rings that falling drops leave on what lies flat: how it slopes there.
uniform float _EnablePostRain;  // 0 while it is dry: a value, since a keyword would ask for new programs in the midst of play
uniform float _EnableSplash, _Splash_Intensity, _Splash_UVTiling;

vec2 ringsAt(vec2 p) {
  vec2 slope = vec2(0);
  for (int i = 0; i < 2; i++) {
    vec2 at = p * _Splash_UVTiling + i * vec2(0.5, 0.37), cell = floor(at);
    vec2 chance = fract(sin(vec2(dot(cell, vec2(127.1, 311.7)), dot(cell, vec2(269.5, 183.3)) + i)) * 43758.5453);
    // Each falls anew after a while, and not all at once.
    float age = fract(_Time.y * (0.8 + 0.4 * chance.y) + chance.x);
    vec2 off = fract(at) - 0.5 - 0.3 * (chance - 0.5);
    float far = length(off);
    float front = far - 0.35 * age;
    slope += off / max(far, 0.01) * (sin(front * 55) * exp(-420 * front * front) * (1 - age));
  }
  return slope * (_EnableSplash * _Splash_Intensity);
}
