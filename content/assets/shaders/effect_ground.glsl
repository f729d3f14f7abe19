// What is painted on the ground, however uneven: a solid round the picture is drawn, and the depth says which point of the ground each pixel shows.

uniform sampler2D _CameraDepthTexture;
uniform vec4 _MainLightColor, velt_AmbientSky;

// 1 on a bright day. What is painted must not glare at night.
vec3 daylight() { return min(velt_AmbientSky.rgb + 0.6 * _MainLightColor.rgb, 1); }

#ifdef VELT_VERTEX
// Both in the picture's own space, in which the solid reaches from -0.5 to 0.5.
out vec3 way;
flat out vec3 eye;
flat out float steepness;

// Draws the sides that face the camera, since the ground hides what of them lies in front of the picture. From within there are none:
// then all others are drawn, as near as can be. A side's distance from the middle is its first texture coordinate.
void drawSolid(float turn) {
  float size = clamp(_AniIndex, 0.01, 1);
  vec3 grown = vec3(size, 1, size), scale = vec3(length(velt_MatrixM[0].xyz), length(velt_MatrixM[1].xyz), length(velt_MatrixM[2].xyz)) * grown;
  eye = (velt_MatrixInvM * vec4(_WorldSpaceCameraPos, 1)).xyz / grown;
  way = velt_Position - eye;
  steepness = 0.44 * scale.y * scale.y / (scale.x * scale.z);
  bool isWithin = all(lessThan(abs(eye), 0.5 + 0.5 / scale)), isFront = dot(velt_Normal, eye) > velt_UV0.x;
  gl_Position = velt_ObjectToClip(velt_Position * grown);
  if (isWithin == isFront)
    gl_Position = vec4(0, 0, 2, 1);
  else if (isWithin)
    gl_Position.z = mix(-gl_Position.w, gl_Position.z, 0.001);
  mat2 turned = mat2(cos(turn), sin(turn), -sin(turn), cos(turn));
  eye.xz = turned * eye.xz;
  way.xz = turned * way.xz;
}
#else
in vec3 way;
flat in vec3 eye;
flat in float steepness;

// The place on the ground from -1 to 1; nothing is painted outside, or on what stands upright, such as the blades of grass.
vec2 groundAt(out float painted) {
  float depth = texelFetch(_CameraDepthTexture, ivec2(gl_FragCoord.xy), 0).r;
  vec3 at = eye + way * (gl_FragCoord.w / (depth * _ZBufferParams.z + _ZBufferParams.w)), rise = dFdy(at);
  if (any(greaterThan(abs(at), vec3(0.5))))
    discard;
  painted = clamp(1.33 - steepness * rise.y * rise.y / dot(rise.xz, rise.xz), 0, 1);
  return at.xz * 2;
}
#endif
