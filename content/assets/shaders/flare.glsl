uniform vec4 _FlareColorValue;
uniform vec4 _FlareData0;  // where on the screen, cosine and sine of its turn
uniform vec4 _FlareData1;  // where the light is, radius that has to be free, distance
uniform vec4 _FlareData2;  // size, width to height of the picture
uniform vec4 _FlareData3;  // shape, corners, how round they are, inside out
uniform vec4 _FlareData4;  // where the edge begins, how softly it ends, in all colours, transparent is dark
uniform vec4 _FlareData5;  // also while the light is beside the picture, places to look at around it, and how many have to be free

#ifdef VELT_VERTEX
uniform sampler2D _CameraDepthTexture;

bool isBeside(vec2 uv) { return any(lessThan(uv, vec2(0))) || any(greaterThan(uv, vec2(1))); }

// Of the surroundings of the light.
float freeShare() {
  if (_FlareData1.z <= 0)
    return isBeside(_FlareData1.xy * 0.5 + 0.5) ? _FlareData5.x : 1;
  float seen = 0;
  for (int i = 0; i < int(_FlareData5.y); i++) {
    float turn = i * 2.4, far = sqrt((i + 0.5) / _FlareData5.y) * _FlareData1.z;
    vec2 uv = (_FlareData1.xy + far * vec2(cos(turn) / _FlareData2.z, sin(turn))) * 0.5 + 0.5;
    float depth = textureLod(_CameraDepthTexture, uv, 0).r, there = 1 / (depth * _ZBufferParams.z + _ZBufferParams.w);
    seen += isBeside(uv) ? _FlareData5.x : float(there > _FlareData1.w || depth >= 1);
  }
  return min(seen / _FlareData5.w, 1);
}

void placeFlare(out vec2 at, out vec4 tint) {
  at = velt_Position.xy;
  tint = _FlareColorValue * freeShare();
  vec2 corner = at * _FlareData2.xy;
  vec2 turned = vec2(corner.x * _FlareData0.z - corner.y * _FlareData0.w, corner.x * _FlareData0.w + corner.y * _FlareData0.z);
  gl_Position = vec4(_FlareData0.xy + turned / vec2(_FlareData2.z, 1), 0, 1);
}
#else
uniform sampler2D _FlareTex;

vec4 flareAt(vec2 at, vec4 tint) {
  if (_FlareData3.x < 0.5) {
    vec4 picture = texture(_FlareTex, at * 0.5 + 0.5);
    return vec4(picture.rgb * mix(1, picture.a, _FlareData4.w), picture.a) * tint;
  }
  float r = length(at);
  if (_FlareData3.x > 1.5) {
    float side = 6.2831853 / _FlareData3.y, turn = mod(atan(at.y, at.x), side) - side * 0.5;
    r = mix(r * cos(turn) / cos(side * 0.5), r, _FlareData3.z);
  }
  float shade = _FlareData3.w > 0 ? r : 1 - r;
  shade = r > 1 ? 0 : pow(clamp(shade / max(_FlareData4.x, 0.001), 0, 1), 1.0) * pow(clamp(1 - r * r * 0.999, 0, 1), _FlareData4.y * 0.05);
  if (_FlareData4.z > 0)
    tint.rgb *= clamp(abs(fract(r * 1.2 + vec3(0, 0.667, 0.333)) * 6 - 3) - 1, 0, 1);
  return tint * shade;
}
#endif
