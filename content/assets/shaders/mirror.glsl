// What shiny things mirror: surroundings that were taken from chosen places, and where none is near the sky, or in homes their rooms.

uniform sampler2DArray _ReflectionCaptureCubemaps;  // six faces for each place, each level for a rougher surface
uniform vec4 _ReflectionCapturePositionAndRadius[64], _ReflectionCaptureProperties[64];
uniform float _ReflectionCaptureCount, _ReflectionCubemapMaxMip;
uniform samplerCube _SkyLightReflectionCapture, _GlossyEnvironmentCubeMap, _HomeCube;
uniform float _GlobalRoughnessOffset, _GlobalSpecularOffset;

vec3 takenAt(int place, vec3 way, float blur) {
  vec3 size = abs(way);
  float longest = max(size.x, max(size.y, size.z));
  int face;
  vec2 at;
  if (size.x == longest) {
    face = way.x > 0 ? 0 : 1;
    at = vec2(way.x > 0 ? -way.z : way.z, -way.y);
  } else if (size.y == longest) {
    face = way.y > 0 ? 2 : 3;
    at = vec2(way.x, way.y > 0 ? way.z : -way.z);
  } else {
    face = way.z > 0 ? 4 : 5;
    at = vec2(way.z > 0 ? way.x : -way.x, -way.y);
  }
  // Texels of the face behind the edge belong to something else.
  float rim = exp2(blur) * 0.5 / textureSize(_ReflectionCaptureCubemaps, 0).x;
  return textureLod(_ReflectionCaptureCubemaps, vec3(clamp(at / longest * 0.5 + 0.5, rim, 1 - rim), place * 6 + face), blur).rgb;
}

vec3 mirroredAt(vec3 world, vec3 way, float rough) {
  rough = clamp(rough + _GlobalRoughnessOffset, 0, 1);
  float blur = rough * _ReflectionCubemapMaxMip;
  vec3 c = UseGlobalAmbientColor > 0 ? textureLod(_HomeCube, way, rough * 5).rgb : _ReflectionCaptureCount > 0 ? textureLod(_SkyLightReflectionCapture, way, blur).rgb : textureLod(_GlossyEnvironmentCubeMap, way, rough * 5).rgb;
  for (int i = 0; i < int(_ReflectionCaptureCount); i++) {
    vec4 place = _ReflectionCapturePositionAndRadius[i];
    vec3 from = world - place.xyz;
    float near = 1 - smoothstep(0.75, 1, length(from) / place.w);
    // From beside the middle one sees them shifted.
    if (near > 0)
      c = mix(c, takenAt(i, from + way * place.w, blur) * _ReflectionCaptureProperties[i].x, near);
  }
  return c;
}
