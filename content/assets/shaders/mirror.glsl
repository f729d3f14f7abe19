// What shiny things mirror: pictures that were taken near them, or else the sky.

uniform float _ReflectionCaptureCount;
uniform vec4 _ReflectionCapturePositionAndRadius[64], _ReflectionCaptureProperties[64];

#ifdef VELT_VERTEX
// The nearest of those that reach a place; -1 for none.
float mirrorOf(vec3 place) {
  float found = -1, nearest = 1;
#ifdef KW_MULTI_LIGHTS
  for (int i = 0; i < int(_ReflectionCaptureCount); i++) {
    float far = distance(place, _ReflectionCapturePositionAndRadius[i].xyz) / _ReflectionCapturePositionAndRadius[i].w;
    if (far < nearest) {
      nearest = far;
      found = float(i);
    }
  }
#endif
  return found;
}
#else
uniform sampler2DArray _ReflectionCaptureCubemaps;
uniform samplerCube _GlossyEnvironmentCubeMap;
uniform float _ReflectionCubemapMaxMip;

vec3 mirrored(vec3 d, float roughness, float mirror) {
  if (mirror < 0)
    return textureLod(_GlossyEnvironmentCubeMap, d, roughness * 5).rgb;
  vec3 a = abs(d);
  vec3 at = a.x >= a.y && a.x >= a.z ? (d.x > 0 ? vec3(-d.z, -d.y, 0) : vec3(d.z, -d.y, 1)) / vec3(a.x, a.x, 1)
    : a.y >= a.z ? (d.y > 0 ? vec3(d.x, d.z, 2) : vec3(d.x, -d.z, 3)) / vec3(a.y, a.y, 1) : (d.z > 0 ? vec3(d.x, -d.y, 4) : vec3(-d.x, -d.y, 5)) / vec3(a.z, a.z, 1);
  return textureLod(_ReflectionCaptureCubemaps, vec3(at.xy * 0.5 + 0.5, mirror * 6 + at.z), roughness * _ReflectionCubemapMaxMip).rgb * _ReflectionCaptureProperties[int(mirror)].x;
}
#endif
