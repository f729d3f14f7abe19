// The light of a lamp in the air, summed up on the way from the eye to what stands there.

#ifdef VELT_FRAGMENT
uniform sampler2D _CameraDepthTexture;
uniform vec4 _VolumeLightColor;        // and how far it shines
#ifdef KW_RENDERING_SPOT_LIGHT
uniform vec4 _VolumeLightAttenuation, _VolumeLightSpotDir, _VolumeLightSpotInfos;  // how far it is seen, strength of shadows
#define LAMP_SEEN _VolumeLightSpotInfos.z
#define LAMP_SHADE _VolumeLightSpotInfos.w
#define LAMP_FALLOFF 2.0
#else
uniform vec4 _VolumeLightAttenuation;  // how far it is seen, strength of shadows, falloff
#define LAMP_SEEN _VolumeLightAttenuation.x
#define LAMP_SHADE _VolumeLightAttenuation.y
#define LAMP_FALLOFF _VolumeLightAttenuation.z
#endif

#ifdef KW_VOLUME_LIGHT_SHADOWS
uniform sampler2DShadow _VolumeAdditionalLightsShadowmapTexture;
uniform mat4 _VolumeAdditionalLightsWorldToShadows[6];
const int steps = 24;

float shadeAt(vec3 from, vec3 world) {
  int side = 0;
#ifndef KW_RENDERING_SPOT_LIGHT
  vec3 way = world - from, size = abs(way);
  side = size.x >= size.y && size.x >= size.z ? (way.x > 0 ? 0 : 1) : size.y >= size.z ? (way.y > 0 ? 2 : 3) : way.z > 0 ? 4 : 5;
#endif
  vec4 at = _VolumeAdditionalLightsWorldToShadows[side] * vec4(world, 1);
  return 1 - LAMP_SHADE * (1 - textureLod(_VolumeAdditionalLightsShadowmapTexture, at.xyz / at.w, 0));
}
#else
const int steps = 10;
#define shadeAt(from, world) 1.0
#endif

vec3 shineOf(vec3 lamp, vec3 surface, float density) {
  vec3 way = normalize(surface - _WorldSpaceCameraPos), from = _WorldSpaceCameraPos - lamp;
  float ahead = -(velt_MatrixV * vec4(way, 0)).z, depth = texelFetch(_CameraDepthTexture, ivec2(gl_FragCoord.xy), 0).r;
  float reach = _VolumeLightColor.w, middle = -dot(from, way), beside = dot(from, from) - middle * middle, inside = reach * reach - beside;
  if (inside <= 0)
    return vec3(0);
  float begin = max(middle - sqrt(inside), 0), end = min(middle + sqrt(inside), 1 / (depth * _ZBufferParams.z + _ZBufferParams.w) / ahead);
  if (end <= begin)
    return vec3(0);
  float sum = 0, length1 = (end - begin) / steps;
#ifdef KW_VOLUME_LIGHT_SHADOWS
  float first = fract(52.9829 * fract(dot(gl_FragCoord.xy, vec2(0.06711, 0.00584))));
#else
  float first = 0.5;
#endif
  for (int i = 0; i < steps; i++) {
    vec3 at = from + way * (begin + (i + first) * length1);
    float far = dot(at, at), light = pow(max(1 - far / (reach * reach), 0), LAMP_FALLOFF) / (0.12 + far);
#ifdef KW_RENDERING_SPOT_LIGHT
    float cone = clamp(dot(-at, _VolumeLightSpotDir.xyz) * inversesqrt(max(far, 0.0001)) * _VolumeLightAttenuation.z + _VolumeLightAttenuation.w, 0, 1);
    light *= cone * cone;
#endif
    sum += light * shadeAt(lamp, lamp + at);
  }
  // It would veil all that is seen by whoever stands in it.
  return _VolumeLightColor.rgb * (sum * length1 * density * smoothstep(0, 1, length(from) / reach) * (1 - smoothstep(0.6, 1, length(from) / LAMP_SEEN)));
}
#endif
