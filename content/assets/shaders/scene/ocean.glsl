// Trains of waves, and what one sees in and through them.
uniform float _WaveCount, _MaxWaveHeight, _MaxDepth;

#ifdef VELT_VERTEX
#ifdef KW_USE_STRUCTURED_BUFFER
layout(std430) readonly buffer _WaveDataBuffer { float waveNumbers[]; };  // amplitude, direction, length, origin, whether it runs in rings
#else
uniform vec4 waveData[20];
#endif

void liftWaves(inout vec3 world, out vec3 normal, out float crest) {
  vec3 still = world;
  // Far waves would only flicker, and sooner than their height one stops to see how they lean.
  float far = distance(world.xz, _WorldSpaceCameraPos.xz), calm = 1 - smoothstep(60, 600, far), leans = 1 - 0.85 * smoothstep(10, 160, far);
  vec2 slope = vec2(0);
  for (int i = 0; i < int(_WaveCount); i++) {
#ifdef KW_USE_STRUCTURED_BUFFER
    vec4 wave = vec4(waveNumbers[i * 6], waveNumbers[i * 6 + 1], waveNumbers[i * 6 + 2], waveNumbers[i * 6 + 5]);
    vec2 origin = vec2(waveNumbers[i * 6 + 3], waveNumbers[i * 6 + 4]);
#else
    vec4 wave = waveData[i];
    vec2 origin = waveData[10 + i].xy;
#endif
    vec2 off = still.xz - origin, way = wave.w > 0 ? normalize(off + 0.001) : vec2(sin(radians(wave.y)), cos(radians(wave.y)));
    float k = 6.2831853 / max(wave.z, 0.01), phase = k * dot(way, off) - sqrt(9.81 * k) * _Time.y, height = wave.x * calm;
    world.y += height * sin(phase);
    world.xz += way * (0.6 * height * cos(phase));
    slope += way * (k * height * cos(phase));
  }
  normal = normalize(vec3(-slope.x * leans, 1, -slope.y * leans));
  // Full where about one wave in a thousand gets.
  crest = clamp((world.y - still.y) / max(_MaxWaveHeight * sqrt(max(_WaveCount, 1)) * 2.1, 0.01), 0, 1);
}
#else
uniform sampler2D _CameraDepthTexture, _AbsorptionScatteringRamp, _FoamMap, _SurfaceMap, _CameraColorTransparent;
#ifdef KW_ENABLE_PLANAR_REFLECTION
uniform sampler2D _PlanarReflectionTexture;
#endif
#ifdef KW_REFLECTION_CUBEMAP
uniform samplerCube _CubemapTexture;
#endif
uniform vec4 _ScaledScreenParams, _QuadPC_OceanFoamColor;
uniform float _OceanSpecularAttenuation, _OceanSpecularGlossness, _GlobalRoughnessOffset, _GlobalSpecularOffset;

vec4 seaAt(vec3 world, vec3 normal, float crest) {
  vec3 view = _WorldSpaceCameraPos - world, sun = _MainLightPosition.xyz;
  float far = length(view), own = -(velt_MatrixV * vec4(world, 1)).z;
  view /= far;
  float ground = 1 / (texelFetch(_CameraDepthTexture, ivec2(gl_FragCoord.xy), 0).r * _ZBufferParams.z + _ZBufferParams.w), depth = max(ground - own, 0) * far / own;
  vec2 ripple = 0.05 * vec2(sin(dot(world.xz, vec2(1.1, 0.7)) * 3 + _Time.y * 2), cos(dot(world.xz, vec2(-0.6, 1.2)) * 2.6 - _Time.y * 1.7)) * clamp(1 - far * 0.02, 0, 1);
  // A picture of small waves, seen twice, so that it never repeats.
  if (textureSize(_SurfaceMap, 0).x > 1)
    ripple = (0.22 * clamp(1.2 - far * 0.012, 0.15, 1)) * (texture(_SurfaceMap, world.xz * 0.11 + _Time.y * vec2(0.021, 0.013)).rg + texture(_SurfaceMap, world.zx * 0.047 - _Time.y * vec2(0.008, 0.017)).gr - 1);
#ifndef KW_QUALITY_LOW
  if (_EnablePostRain > 0)
    ripple += 0.25 * clamp(1.1 - 0.05 * far, 0, 1) * ringsAt(world.xz);
#endif
  vec3 n = normalize(normal + vec3(ripple.x, 0, ripple.y));
  // What one sees of far waves are the sides that lean towards the eye: they mirror little, and the sky high above the pale horizon.
  float towards = mix(0.08, 0.3, smoothstep(10, 200, far));
  float through = clamp(depth / _MaxDepth, 0, 1), flat1 = 1 - max(dot(n, view), towards), flat2 = flat1 * flat1, mirrored = clamp(0.03 + _GlobalSpecularOffset + 0.8 * flat2 * flat2 * flat1, 0, 1);
  vec3 swallowed = texture(_AbsorptionScatteringRamp, vec2(through, 0.125)).rgb, back = texture(_AbsorptionScatteringRamp, vec2(through, 0.375)).rgb;
  float lit = sunlightAt(world);
  vec3 light = _MainLightColor.rgb * (max(sun.y, 0) * lit) + skylightAt(vec3(0, 1, 0)), r = reflect(-view, n);
  r.y = abs(r.y) + towards;
#if defined(KW_ENABLE_PLANAR_REFLECTION) && defined(KW_REFLECTION_PLANARREFLECTION)
  vec3 above = texture(_PlanarReflectionTexture, gl_FragCoord.xy / _ScaledScreenParams.xy + n.xz * vec2(0.2, 0.4)).rgb;
  // Still water would mirror the pale horizon; waves turn to the sky above it.
  vec3 still = skyOf(reflect(-view, vec3(0, 1, 0)), false), likeSky = above / max(still, 0.001);
  // Land keeps its colour.
  above = max(above + (skyOf(r, false) - still) * smoothstep(0.4, 0.9, min(likeSky.r, min(likeSky.g, likeSky.b))), 0);
#elif defined(KW_REFLECTION_CUBEMAP)
  vec3 above = texture(_CubemapTexture, r).rgb;
#else
  vec3 above = skyOf(r, false);
#endif
  // On the crests, and where the water meets the land.
  vec2 drift = world.xz * 1.3 + 0.3 * _Time.y + 1.7 * sin(world.zx * 0.9 + _Time.y * 0.2);
  float lace = smoothstep(0.1, 0.8, abs(sin(drift.x + 1.3 * sin(drift.y * 1.7)) * cos(drift.y - 1.1 * sin(drift.x * 1.3)))) * clamp(1 - far * 0.008, 0, 1);
  // Much on a beach, a thin line round what stands in the water steeply: swimmers, posts.
  vec3 bottom = -view * (far + depth), rises = cross(dFdx(bottom), dFdy(bottom));
  float beach = smoothstep(0.5, 0.85, abs(rises.y) * inversesqrt(max(dot(rises, rises), 1e-12)));
  float foam = texture(_FoamMap, world.xz * 0.12 + _Time.y * 0.01).r * max(0.7 * lace * smoothstep(0.5, 1, crest), 0.8 * (1 - smoothstep(0.05 * beach, mix(0.05, 0.25 + 0.3 * lace, beach), depth)));
  vec3 off = r - sun, c = mix(back * light * (1 - mirrored), light * _QuadPC_OceanFoamColor.rgb, foam) + above * (mirrored * (1 - foam));
  off.y *= 0.35;
  c += _MainLightColor.rgb * (lit * (1 - foam) * 16 * _OceanSpecularAttenuation * exp(-4500 * _OceanSpecularGlossness / (1 + 20 * _GlobalRoughnessOffset) * dot(off, off)) * mirrored);
  float clear = (1 - mirrored) * (1 - foam) * dot(swallowed, vec3(1.0 / 3));
  // The haze of the scene was laid before.
  float seen = exp(-_MobileFogExp * (1 + 2.5 * _EnableRain) * max(far - _MobileFogStart, 0));
  vec3 haze = mix(_MobileFogColor.rgb, 0.85 * vec3(dot(_MobileFogColor.rgb, vec3(0.3, 0.5, 0.2))), 0.7 * _EnableRain);
  // At its end the sea has the colour of the sky behind it.
  haze = mix(haze, horizonOf(-view), (1 - seen) * (1 - _EnableRain));
  c = mix(haze, c / max(1 - clear, 0.05), seen);
  if (textureSize(_CameraColorTransparent, 0).x > 1) {
    // What lies in the water is bent by its waves; what stands before it is not.
    vec2 at = gl_FragCoord.xy / _ScaledScreenParams.xy, bent = clamp(at + n.xz * vec2(0.05, 0.09) * clamp(depth, 0, 1), 0, 1);
    float there = 1 / (textureLod(_CameraDepthTexture, bent, 0).r * _ZBufferParams.z + _ZBufferParams.w);
    return vec4(mix(c, textureLod(_CameraColorTransparent, there > own ? bent : at, 0).rgb, clear), 1);
  }
  return vec4(c, 1 - clear);
}
#endif
