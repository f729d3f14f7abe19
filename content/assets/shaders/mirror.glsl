// What shiny things mirror: surroundings that were taken from chosen places, and where none is near the sky, or in homes their rooms.

uniform sampler2DArray _ReflectionCaptureCubemaps;  // six faces for each place, each level for a rougher surface
uniform vec4 _ReflectionCapturePositionAndRadius[64], _ReflectionCaptureProperties[64];
uniform float _ReflectionCaptureCount, _ReflectionCubemapMaxMip;
uniform samplerCube _SkyLightReflectionCapture, _GlossyEnvironmentCubeMap, _HomeCube;
uniform float _GlobalRoughnessOffset, _GlobalSpecularOffset;
uniform int _UseRealTimeReflectProbe;  // parts of the view list the places that they mirror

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

// From beside the middle one sees them shifted.
vec3 withTaken(vec3 c, int place, vec3 world, vec3 way, float blur) {
  vec4 taken = _ReflectionCapturePositionAndRadius[place];
  vec3 from = world - taken.xyz;
  float near = 1 - smoothstep(0.75, 1, length(from) / taken.w);
  return near > 0 ? mix(c, takenAt(place, from + way * taken.w, blur) * _ReflectionCaptureProperties[place].x, near) : c;
}

vec3 mirroredAt(vec3 world, vec3 way, float rough) {
  rough = clamp(rough + _GlobalRoughnessOffset, 0, 1);
  float blur = rough * _ReflectionCubemapMaxMip;
  vec3 c = UseGlobalAmbientColor > 0 ? textureLod(_HomeCube, way, rough * 5).rgb : _ReflectionCaptureCount > 0 ? textureLod(_SkyLightReflectionCapture, way, blur).rgb : textureLod(_GlossyEnvironmentCubeMap, way, rough * 5).rgb;
#ifdef KW_MULTI_LIGHTS
  if (_UseRealTimeReflectProbe > 0) {
    // The part of the view knows those that reach it.
    int rows = int(_ClusterLightInfo.x), columns = int(_ClusterLightInfo2) - rows;
    ivec2 first = partOfView(world) + ivec2(rows, 0);
    for (int i = 0; i < rows * columns * 4; i++) {
      int place = int(texelFetch(_ClusterLightCullingReadOnly, first + ivec2(i / 4 % columns, i / 4 / columns), 0)[i % 4] * 255 + 0.5) - 1;
      if (place < 0)
        break;
      c = withTaken(c, place, world, way, blur);
    }
    return c;
  }
#endif
  for (int i = 0; i < int(_ReflectionCaptureCount); i++)
    c = withTaken(c, i, world, way, blur);
  return c;
}
