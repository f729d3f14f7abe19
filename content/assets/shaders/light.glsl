// How solid things take the light of the sun and the sky, shadows and the haze of the distance.

#define LIGHT
#ifdef KW_FAR_GROUND
// The nearest lamps and the shadows of near things do not reach so far.
#undef KW_MAIN_LIGHT_SHADOWS
#undef KW_CHARACTER_SHADOWS
#undef KW_ADDITIONAL_LIGHTS
#endif
uniform vec4 _MainLightPosition;  // towards the sun
uniform vec4 _MainLightColor;
uniform vec4 velt_AmbientSky, velt_AmbientGround;
uniform vec4 qjx_VolumeAmbientColor;  // of rooms, with its strength
uniform vec4 qjx_VolumeCullingPlanes[6];  // its walls, looking outward
uniform vec4 qjx_VolumeDensity;           // how softly the light ends at front and back, at the sides, above and below; and how much of it there is
uniform int UseGlobalAmbientColor;

uniform vec4 _MobileFogColor;
uniform float _EnableMobileFog, _MobileFogStart, _MobileFogExp;
uniform float _EnableRain;
uniform float _MatExposure;          // how much brighter than they are things look
uniform vec4 _MobileMinEnvColor;     // it never gets darker
uniform vec4 _MainLightShadowColor;  // share of the sun's light that is left in the shade
uniform vec4 _EnvShadowColor;        // tints the light of the sky there, as far as its last part says

#ifdef KW_MAIN_LIGHT_SHADOWS
uniform sampler2DShadow _MainLightShadowmapTextureArray;  // cascades side by side
uniform mat4 _MainLightWorldToShadow[4];
uniform vec4 _CascadeShadowSplitSpheres0, _CascadeShadowSplitSpheres1, _CascadeShadowSplitSphereRadii;
uniform vec4 _MainLightShadowParams;  // strength, softness, scale and offset that make the fade from a squared distance
uniform vec4 _MainLightShadowmapSize;
uniform float _MainLightCascadesCount;
#endif

#ifdef VELT_VERTEX
uniform vec4 _ShadowBias;      // metres towards the light, and along the normal where light grazes it
uniform vec4 _LightDirection;  // towards the sun; 0 for lamps
uniform vec4 _LightPosition;   // of a lamp that is seen in the air, whose map is drawn
uniform float _EnablePunctualLightShadow;

// Where a thing is drawn into a light's map: a little behind itself, or it would shade itself.
vec3 castFrom(vec3 world, vec3 normal) {
  vec3 towards = _EnablePunctualLightShadow > 0 ? normalize(_LightPosition.xyz - world) : _LightDirection.xyz;
  return world + towards * _ShadowBias.x + normal * (_ShadowBias.y * length(cross(normal, towards)));
}
#endif

#ifdef KW_CLOUD_SHADOWS
uniform sampler2D _CloudShadowsTex;
uniform vec4 _CloudShadowParameter1;  // metres a second to the east and to the north, metres of the picture, strength
uniform vec4 _CloudShadowParameter2;  // how sharp their edges are
uniform vec4 _CloudShadowNoiseParameter;  // how their edges move: to the east and north, in metres, and how far
uniform vec4 _CloudFadeFactor1;           // how suddenly they end, and at how many metres; 0 for never

float behindClouds(vec3 world) {
  vec2 at = (world.xz + _CloudShadowParameter1.xy * _Time.y) / max(_CloudShadowParameter1.z, 1);
  at += _CloudShadowNoiseParameter.w * sin(world.zx / max(_CloudShadowNoiseParameter.z, 1) + 0.1 * _Time.y * _CloudShadowNoiseParameter.xy);
  float k = textureLod(_CloudShadowsTex, at, 0).r, seen = _CloudFadeFactor1.y > 0 ? clamp(_CloudFadeFactor1.x * (1 - distance(world, _WorldSpaceCameraPos) / _CloudFadeFactor1.y), 0, 1) : 1;
  return 1 - seen * _CloudShadowParameter1.w * smoothstep(0.42 - _CloudShadowParameter2.y, 0.42 + _CloudShadowParameter2.y, k);
}
#else
#define behindClouds(world) 1.0
#endif

uniform vec4 _ShadowMapCharacterCenter;
#ifdef KW_CHARACTER_SHADOWS
uniform sampler2DShadow _ShadowmapCharacter;
uniform mat4 _ShadowMapCharacterMatrix;
uniform vec4 _ShadowMapCharacterSize;
uniform vec4 _ShadowMapCharacterParams;  // light that is left in the shade, scale and offset that make the fade from a squared distance

// Their map has steep things farther from the sun than they are, or they would shade themselves. So the ground is sought deeper too, and
// shadows begin at the feet. Characters set this to 0.
float deeper = 0.0007;

float behindCharacters(vec3 world) {
  vec3 from = world - _ShadowMapCharacterCenter.xyz, at = (_ShadowMapCharacterMatrix * vec4(from, 1)).xyz + vec3(0, 0, deeper);
  vec2 texel = _ShadowMapCharacterSize.xy * 0.75;
  float lit = 0.25 * (textureLod(_ShadowmapCharacter, at + vec3(-texel.x, -texel.y, 0), 0) + textureLod(_ShadowmapCharacter, at + vec3(texel.x, -texel.y, 0), 0)
    + textureLod(_ShadowmapCharacter, at + vec3(-texel.x, texel.y, 0), 0) + textureLod(_ShadowmapCharacter, at + vec3(texel.x, texel.y, 0), 0));
  return mix(mix(_ShadowMapCharacterParams.y, 1, lit), 1, clamp(dot(from.xz, from.xz) * _ShadowMapCharacterParams.z + _ShadowMapCharacterParams.w, 0, 1));
}
#else
float deeper;
#define behindCharacters(world) 1.0
#endif

#ifdef KW_ASM_SHADOW
uniform sampler2DArrayShadow _ASMShadowDepthTexture;  // squares of the land as the sun sees them
uniform sampler2DArray _ASMShadowDEMTexture;  // what stands nearest to the sun in the largest ones
uniform sampler2D _ASMIndirectionTexture, _ASMPreIndirectionTexture;  // slice, fineness, depth and fade of the finest square of each place, from the top down; the last level has the largest ones
uniform sampler2D _ASMLodClampTexture;  // in which level the squares stand that shall come next, as a share of all
uniform mat4 _ASMIndexTexMat, _ASMPreIndexTexMat;
uniform vec4 _ASMParameters01;  // slices, kinds of fineness, texels of a square and of its rim
uniform vec4 _ASMTileFarPlane;  // metres along the light, and of the largest squares
uniform vec4 _ASMReceiverWarp, _ASMPreReceiverWarp;    // how far the sun has moved since
uniform vec4 _ASMBlockerSearch, _ASMPreBlockerSearch;  // where else in the largest squares something may stand before it now, and the depth from which on that counts
uniform float _ASMEnableCrossFade, _ASMEnablePCF, _ASMEnableMrfPCF, _ASMEnableMrfPCFParallax, _ASMaxDistance, _ASMShadowStrength;

float finenessOf(vec4 square) { return exp2(floor(square.y * _ASMParameters01.y)); }
float fadeOf(vec4 square) { return square.w > 0 ? clamp(2 - 2 * square.w, 0, 1) : 0; }

// Place, slice and depth.
vec4 inSquare(vec4 square, vec3 at) {
  float rim = _ASMParameters01.w / _ASMParameters01.z;
  return vec4(mix(vec2(rim), vec2(1 - rim), fract(at.xy * 8 * finenessOf(square))), floor(square.x * _ASMParameters01.x), at.z - square.z);
}

float litInSquare(vec4 square, vec3 at, float blur) {
  vec4 place = inSquare(square, at);
  if (blur == 0)
    return texture(_ASMShadowDepthTexture, place);
  vec2 off = vec2(min(blur * finenessOf(square) * _ASMParameters01.z / _ASMTileFarPlane.y, _ASMParameters01.w) / _ASMParameters01.z, 0);
  return 0.2 * (texture(_ASMShadowDepthTexture, place) + texture(_ASMShadowDepthTexture, place + off.xyyy) + texture(_ASMShadowDepthTexture, place - off.xyyy)
    + texture(_ASMShadowDepthTexture, place + off.yxyy) + texture(_ASMShadowDepthTexture, place - off.yxyy));
}

// What the squares say, and how much that counts. The next ones come in over those before when they are as fine as they shall be.
vec2 farSquares(sampler2D squares, bool areNext, vec3 at, vec3 warp, vec3 search) {
  if (any(greaterThan(abs(at.xy - 0.5), vec2(0.5))))
    return vec2(1, 0);
  vec2 listed = vec2(at.x, 1 - at.y);
  vec4 largest = textureLod(squares, listed, _ASMParameters01.y - 1);
  float blur = _ASMEnablePCF * 0.4;
  if (_ASMEnableMrfPCF > 0 && largest.w > 0) {
    // The farther a thing is that stands before the sun, the softer its shadow.
    vec4 place = inSquare(largest, at);
    float nearest = min(texture(_ASMShadowDEMTexture, place.xyz).r, texture(_ASMShadowDEMTexture, place.xyz + vec3(search.xy, 0)).r + search.z);
    float away = max(place.w - nearest, 0) * _ASMTileFarPlane.x;
    blur += 0.012 * away;
    at += warp * away * _ASMEnableMrfPCFParallax;
    listed = vec2(at.x, 1 - at.y);
  }
  vec4 finest = textureLod(squares, listed, areNext ? floor(textureLod(_ASMLodClampTexture, listed, 0).r * _ASMParameters01.y) : 0);
  if (finest.w == 0)
    return vec2(1, 0);
  float lit = litInSquare(finest, at, blur), share = fadeOf(finest);
  if (!areNext && share < 1 && largest.w > 0 && largest.x != finest.x)
    return vec2(mix(litInSquare(largest, at, blur), lit, share), max(fadeOf(largest), share));
  return vec2(lit, share);
}

float behindFarThings(vec3 world) {
  if (_ASMShadowStrength == 0)
    return 1;
  vec2 old = farSquares(_ASMIndirectionTexture, false, (_ASMIndexTexMat * vec4(world, 1)).xyz, mat3(_ASMIndexTexMat) * _ASMReceiverWarp.xyz, _ASMBlockerSearch.xyz);
  float lit = mix(1, old.x, old.y);
  if (_ASMEnableCrossFade > 0) {
    vec2 next = farSquares(_ASMPreIndirectionTexture, true, (_ASMPreIndexTexMat * vec4(world, 1)).xyz, mat3(_ASMPreIndexTexMat) * _ASMPreReceiverWarp.xyz, _ASMPreBlockerSearch.xyz);
    lit = mix(lit, next.x, next.y);
  }
  return 1 - _ASMShadowStrength * (1 - lit) * clamp(8 - 8 * distance(world, _WorldSpaceCameraPos) / _ASMaxDistance, 0, 1);
}
#else
#define behindFarThings(world) 1.0
#endif

#ifdef KW_SHADOW_CACHE
const int KeptSquares = 7;
uniform sampler2DArrayShadow _ShadowmapCacheTexture;  // squares round the player, each twice as wide as the one before; the last is the player's own
uniform mat4 _CachedShadowTransform[9];
uniform vec4 _CachedShadowCenter[8], _CachedCascadeDisRadiiNear, _CachedCascadeDisRadiiFar;  // where each was drawn, and how far it reaches, squared
uniform vec4 _CachedShadowParams;  // strength, softness
uniform vec4 _CachedShadowmapSize;

float behindKeptThings(vec3 world) {
  vec4 here = vec4(world, 1), at = vec4(0);
  // From the widest inwards, all at once: a processor that draws skips nothing, and is slow to fetch a matrix for each pixel alone.
  for (int i = KeptSquares - 1; i >= 0; i--) {
    vec3 off = world - _CachedShadowCenter[i].xyz, place = (_CachedShadowTransform[i] * here).xyz;
    at = dot(off, off) < (i < 4 ? _CachedCascadeDisRadiiNear[i & 3] : _CachedCascadeDisRadiiFar[i & 3]) ? vec4(place.xy, i, place.z) : at;
  }
  float lit;
  if (_CachedShadowParams.y > 0) {
    vec4 t = vec4(_CachedShadowmapSize.xy, -_CachedShadowmapSize.xy) * 0.75;
    lit = 0.25 * (texture(_ShadowmapCacheTexture, at + vec4(t.xy, 0, 0)) + texture(_ShadowmapCacheTexture, at + vec4(t.zy, 0, 0))
      + texture(_ShadowmapCacheTexture, at + vec4(t.xw, 0, 0)) + texture(_ShadowmapCacheTexture, at + vec4(t.zw, 0, 0)));
  } else
    lit = texture(_ShadowmapCacheTexture, at);
  return 1 - _CachedShadowParams.x * (1 - lit);
}
#endif

// 1 in the light, 0 in the shade of clouds and of what stands before the sun.
float sunlightAt(vec3 world) {
#ifdef KW_SHADOW_CACHE
  return behindKeptThings(world) * behindClouds(world) * behindCharacters(world);
#elif defined KW_MAIN_LIGHT_SHADOWS
  vec3 away = world - _WorldSpaceCameraPos;
  vec4 here = vec4(world, 1);
#ifdef KW_MAIN_LIGHT_SHADOWS_CASCADE
  vec3 a = world - _CascadeShadowSplitSpheres0.xyz, b = world - _CascadeShadowSplitSpheres1.xyz;
  // Without an index: a processor that draws would fetch the matrix for each pixel alone.
  vec3 at = (dot(a, a) < _CascadeShadowSplitSphereRadii.x ? _MainLightWorldToShadow[0] * here
    : dot(b, b) < _CascadeShadowSplitSphereRadii.y || _MainLightCascadesCount < 3 ? _MainLightWorldToShadow[1] * here : _MainLightWorldToShadow[2] * here).xyz;
#else
  vec3 at = (_MainLightWorldToShadow[0] * here).xyz;
#endif
#ifdef KW_SHADOWS_SOFT
  vec2 texel = _MainLightShadowmapSize.xy * 0.75;
  float lit = 0.25 * (texture(_MainLightShadowmapTextureArray, at + vec3(-texel.x, -texel.y, 0)) + texture(_MainLightShadowmapTextureArray, at + vec3(texel.x, -texel.y, 0))
    + texture(_MainLightShadowmapTextureArray, at + vec3(-texel.x, texel.y, 0)) + texture(_MainLightShadowmapTextureArray, at + vec3(texel.x, texel.y, 0)));
#else
  // Two looks take the teeth off an edge at half the price of four.
  vec3 texel = vec3(_MainLightShadowmapSize.xy * 0.6, 0);
  float lit = 0.5 * (texture(_MainLightShadowmapTextureArray, at - texel) + texture(_MainLightShadowmapTextureArray, at + texel));
#endif
  float fade = clamp(dot(away, away) * _MainLightShadowParams.z + _MainLightShadowParams.w, 0, 1);
  return mix(1 - _MainLightShadowParams.x * (1 - lit), behindFarThings(world), fade) * behindClouds(world) * behindCharacters(world);
#else
  return behindFarThings(world) * behindClouds(world) * behindCharacters(world);
#endif
}

uniform int _lightCount;
uniform vec4 _EffectLightPos[2], _EffectLightColor[2];  // place and reach in tens of metres; colour and how bright it is now

// The flashes of blows and magic.
vec3 flashesAt(vec3 world, vec3 normal) {
  vec3 sum = vec3(0);
  for (int i = 0; i < _lightCount; i++) {
    vec3 way = _EffectLightPos[i].xyz - world;
    float reach = _EffectLightPos[i].w * 10, far = dot(way, way), left = max(1 - far / (reach * reach), 0);
    sum += _EffectLightColor[i].rgb * (_EffectLightColor[i].a * (0.35 + 0.65 * max(dot(normal, way) * inversesqrt(far), 0)) * left * left);
  }
  return sum;
}

#ifdef KW_MULTI_LIGHTS
uniform sampler2D g_lightAreaTex;  // up to four lamps for each place, counted from 1
uniform vec4 g_lightAreaPos, g_lightAreaSize;
uniform vec4 g_AddLightColorsMobile[64], g_AddLightDirectionsMobile[64], g_AddLightAttenuationsMobile[64];

#ifdef KW_ADDITIONAL_LIGHT_SHADOWS
uniform sampler2DArrayShadow _AdditionalShadowmapTextureArray;
uniform mat4 _AdditionalLightWorldToShadow[4];
uniform vec4 g_AddLightShadowInfo[64];  // which of the maps is the lamp's; none below 0
uniform float _AdditionalShadowLightCount;  // maps that were drawn for this picture

float besideLamp(int lamp, vec3 world) {
  float map = g_AddLightShadowInfo[lamp].x;
  if (map < 0 || _AdditionalShadowLightCount <= 0)
    return 1;
  vec4 at = _AdditionalLightWorldToShadow[int(map)] * vec4(world, 1);
  return at.w > 0 ? texture(_AdditionalShadowmapTextureArray, vec4(at.xy / at.w, map, at.z / at.w)) : 1;
}
#else
#define besideLamp(lamp, world) 1.0
#endif

uniform vec4 g_AddLightSpotDirsMobile[64];
uniform int g_UseClusterLight;

vec3 fourLamps(vec4 numbers, vec3 world, vec3 normal) {
  vec3 sum = vec3(0);
  for (int i = 0; i < 4; i++) {
    int lamp = int(numbers[i] * 255 + 0.5) - 1;
    if (lamp < 0)
      continue;
    vec4 place = g_AddLightDirectionsMobile[lamp], shape = g_AddLightAttenuationsMobile[lamp];
    vec3 way = place.xyz - world;
    float far = dot(way, way), rest = 1 - min(far * shape.x, 1), near = inversesqrt(far);
    // A spot has a cone, a point an exponent, or none when it falls off as light does.
    float left = place.w == 0 ? rest * rest * clamp(dot(g_AddLightSpotDirsMobile[lamp].xyz, way) * near * shape.z + shape.w, 0, 1)
      : shape.z > 0 ? pow(rest, shape.z * 0.5) : rest * rest * (1 + 0.1 * far) / (1 + far);
    sum += g_AddLightColorsMobile[lamp].rgb * ((0.25 + 0.75 * max(dot(normal, way) * near, 0)) * left / (1 + 0.1 * far) * besideLamp(lamp, world));
  }
  return sum;
}

uniform int g_StaticLightCount;
uniform vec4 g_staticLightDirections[4], g_staticLightColors[4], g_staticLightAttenuations[4];

vec3 largeLamps(vec3 world, vec3 normal) {
  vec3 sum = vec3(0);
  for (int i = 0; i < g_StaticLightCount; i++) {
    vec3 way = g_staticLightDirections[i].xyz - world;
    float far = dot(way, way), rest = 1 - min(far * g_staticLightAttenuations[i].x, 1);
    sum += g_staticLightColors[i].rgb * ((0.25 + 0.75 * max(dot(normal, way) * inversesqrt(far), 0)) * rest * rest * g_staticLightAttenuations[i].z);
  }
  return sum;
}

uniform sampler2D _ClusterLightCullingReadOnly;  // the lamps of each part of the view
uniform vec4 _ClusterLightInfo;  // texels of a part along a side, 1 / parts, parts along a side of the view
uniform vec4 _ZBinningInfo;      // metres of a step into the distance, steps along a side of the texture, where the first begins
uniform vec4 _MultiLightCrossInfo;  // the ground on which lamps shine, and its rim
uniform mat4 _CameraVp;
uniform float _ClusterLightInfo2;  // texels of a part across

// The first texel of the part of the view in which a place lies.
ivec2 partOfView(vec3 world) {
  vec4 seen = _CameraVp * vec4(world, 1);
  int side = int(_ZBinningInfo.y), step = clamp(int((seen.w - _ZBinningInfo.z) / _ZBinningInfo.x), 0, side * side - 1), parts = int(_ClusterLightInfo.z);
  return (ivec2(step % side, step / side) * parts + clamp(ivec2((seen.xy / seen.w * 0.5 + 0.5) * parts), 0, parts - 1)) * ivec2(_ClusterLightInfo2, _ClusterLightInfo.x);
}

vec3 lamplightAt(vec3 world, vec3 normal) {
  vec3 sum = largeLamps(world, normal) + flashesAt(world, normal);
  if (g_UseClusterLight == 0) {
    vec2 off = abs(world.xz - g_lightAreaPos.xz - g_lightAreaSize.xz * 0.5);
    return sum + fourLamps(textureLod(g_lightAreaTex, (world.xz - g_lightAreaPos.xz) / g_lightAreaSize.xz, 0), world, normal)
      * clamp((_MultiLightCrossInfo.x * 0.5 - max(off.x, off.y)) / _MultiLightCrossInfo.y, 0, 1);
  }
  ivec2 at = partOfView(world);
  int texels = int(_ClusterLightInfo.x);
  for (int i = 0; i < texels * texels; i++) {
    vec4 numbers = texelFetch(_ClusterLightCullingReadOnly, at + ivec2(i % texels, i / texels), 0);
    if (numbers.x == 0)
      break;
    sum += fourLamps(numbers, world, normal);
  }
  return sum;
}
#elif defined(KW_ADDITIONAL_LIGHTS)
uniform vec4 _AdditionalLightsCount;
uniform vec4 _AdditionalLightsPosition[32], _AdditionalLightsColor[32], _AdditionalLightsAttenuation[32], _AdditionalLightsSpotDir[32];

// Of the lamps nearby that shine.
vec3 lamplightAt(vec3 world, vec3 normal) {
  vec3 sum = vec3(0);
  for (int i = 0; i < int(_AdditionalLightsCount.x); i++) {
    vec3 way = _AdditionalLightsPosition[i].xyz - world;
    vec4 shape = _AdditionalLightsAttenuation[i];
    float far = dot(way, way), near = inversesqrt(far), left = max(1 - far * shape.x, 0);
    // Only a spot has a cone; that of others is open.
    sum += _AdditionalLightsColor[i].rgb * ((0.25 + 0.75 * max(dot(normal, way) * near, 0)) * left * left / (1 + 0.1 * far) * clamp(dot(_AdditionalLightsSpotDir[i].xyz, way) * near * shape.z + shape.w, 0, 1));
  }
  return sum;
}
#else
#define lamplightAt(world, normal) vec3(0)
#endif

// Nearly as on a screen, at a tenth of the price.
vec3 toLinear(vec3 c) { return c * (c * (c * 0.3053 + 0.6822) + 0.0125); }

vec3 skylightAt(vec3 normal) {
  float up = 0.48 + 0.48 * normal.y;
  return UseGlobalAmbientColor > 0 ? qjx_VolumeAmbientColor.rgb * (qjx_VolumeAmbientColor.a * mix(0.6, 1, up)) : max(mix(velt_AmbientGround.rgb, velt_AmbientSky.rgb, up), _MobileMinEnvColor.rgb);
}

// The same, and in the room where the camera is the room's own.
vec3 skylightIn(vec3 world, vec3 normal) {
  vec3 sky = skylightAt(normal);
  if (qjx_VolumeDensity.w <= 0)
    return sky;
  float inside = qjx_VolumeDensity.w;
  for (int i = 0; i < 6; i++)
    inside *= clamp(-(dot(qjx_VolumeCullingPlanes[i].xyz, world) + qjx_VolumeCullingPlanes[i].w) / max(qjx_VolumeDensity[i / 2] * 10, 0.001), 0, 1);
  return mix(sky, qjx_VolumeAmbientColor.rgb * (qjx_VolumeAmbientColor.a * (0.8 + 0.2 * normal.y)), inside);
}

vec3 inHaze(vec3 color, vec3 world) {
  float far = max(distance(world, _WorldSpaceCameraPos) - _MobileFogStart * (1 - _EnableRain), 0);
  vec3 haze = mix(_MobileFogColor.rgb, 0.85 * vec3(dot(_MobileFogColor.rgb, vec3(0.3, 0.5, 0.2))), 0.7 * _EnableRain);
  return mix(haze, color, exp(-_MobileFogExp * _EnableMobileFog * (1 + 2.5 * _EnableRain) * far));
}

vec3 skyInShade(float lit) { return mix(vec3(1), _EnvShadowColor.rgb, _EnvShadowColor.a * (1 - lit)); }

#ifdef VELT_FRAGMENT
layout(location = 0) out vec4 color;

float shadowTake = 1;  // 0 where no shadow falls

// The share of the sun's light in eight bits: coarse above 1.5, up to 5.
float packSun(float share) { return min(share, 1.5) / 2 + max(share - 1.5, 0) / 14; }
float unpackSun(float stored) { return min(stored, 0.75) * 2 + max(stored - 0.75, 0) * 14; }

#ifdef KW_GBUFFER
// The light of the sun comes later, for all at once.
layout(location = 1) out vec4 surface;  // colour, share of the sun that it takes
layout(location = 2) out vec4 facing;  // its normal, and whether shadows fall on it: 1 or 0.5

void finish(vec3 albedo, vec3 normal, vec3 otherLight, float sunTake, vec3 world) {
  albedo *= 1 + _MatExposure;
  color = vec4(albedo * otherLight, 1);
  // Flowers may be brighter than white.
  float most = max(max(albedo.r, albedo.g), max(albedo.b, 1));
  surface = vec4(albedo / most, packSun(sunTake * most));
  facing = vec4(normal * 0.5 + 0.5, 0.5 + 0.5 * shadowTake);
}

void finishLit(vec3 c, vec3 world) { color = vec4(c * (1 + _MatExposure), 1); surface = vec4(0); facing = vec4(0); }
#else
void finish(vec3 albedo, vec3 normal, vec3 otherLight, float sunTake, vec3 world) {
  float lit = mix(1, sunlightAt(world), shadowTake), sun = max(dot(normal, _MainLightPosition.xyz), 0) * sunTake * (1 + _MatExposure);
#ifdef KW_CLOUD_SHADOWS
  // Only the better grades have coloured shade.
  vec3 light = otherLight * skyInShade(lit) * (1 + _MatExposure) + _MainLightColor.rgb * sun * mix(_MainLightShadowColor.rgb, vec3(1), lit);
#else
  vec3 light = otherLight * (1 + _MatExposure) + _MainLightColor.rgb * (sun * lit);
#endif
  color = vec4(inHaze(albedo * light, world), 1);
}

// What has its light already.
void finishLit(vec3 c, vec3 world) { color = vec4(inHaze(c * (1 + _MatExposure), world), 1); }
#endif
#endif
