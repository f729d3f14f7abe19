// What is painted on the ground, however uneven: a box is drawn on its far walls, and the depth says which point of the ground each pixel shows.

uniform sampler2D _CameraDepthTexture;
uniform vec4 _MainLightColor, velt_AmbientSky;

// 1 on a bright day. What is painted must not glare at night.
vec3 daylight() { return min(velt_AmbientSky.rgb + 0.6 * _MainLightColor.rgb, 1); }

#ifdef VELT_VERTEX
out vec3 way, localWay;
flat out vec3 localEye;
void main() {
  // Walls round the picture only, not round what it may grow to.
  float size = clamp(_AniIndex, 0.01, 1);
  vec3 world = velt_ObjectToWorld(velt_Position * vec3(size, 1, size));
  way = world - _WorldSpaceCameraPos;
  localWay = mat3(velt_MatrixInvM) * way;
  localEye = (velt_MatrixInvM * vec4(_WorldSpaceCameraPos, 1)).xyz;
  gl_Position = velt_WorldToClip(world);
}
#else
in vec3 way, localWay;
flat in vec3 localEye;

// The place on the ground from -1 to 1; nothing is painted outside, or on what stands upright, such as the blades of grass.
vec2 groundAt(out float painted) {
  float depth = texelFetch(_CameraDepthTexture, ivec2(gl_FragCoord.xy), 0).r;
  float part = 1 / (depth * _ZBufferParams.z + _ZBufferParams.w) / -(velt_MatrixV * vec4(way, 0)).z;
  vec3 at = localEye + localWay * part, world = way * part;
  vec3 normal = cross(dFdx(world), dFdy(world));
  if (any(greaterThan(abs(at), vec3(0.5))))
    discard;
  painted = smoothstep(0.5, 0.75, abs(normal.y) * inversesqrt(dot(normal, normal)));
  return at.xz * 2;
}
#endif
