#ifdef VELT_VERTEX
// The depth that is drawn first is met to the last bit.
invariant gl_Position;

uniform vec4 _SnakePoint;  // where somebody walks, and how far that is felt
uniform float _SnakeForce;
#ifdef KW_GRASS_OFFSET
uniform sampler2D GrassOffsetRT;       // what lies down, round the player
uniform vec4 GrassOffsetCameraPos;     // above the player; how low it lies
uniform float GrassOffsetSize;

float lyingAt(vec2 p) { return textureLod(GrassOffsetRT, (p - GrassOffsetCameraPos.xz) / GrassOffsetSize + 0.5, 0).r; }
#endif
#if defined(KW_ENABLE_GPUINSTANCE) || defined(KW_ENABLE_GPUINSTANCE_WITHOUT_INDEX)
// Where the graphics device has all places, and of those in view the numbers.
layout(std430) readonly buffer _BufLocal2WorldMats { Plant plants[]; };
#ifdef KW_ENABLE_GPUINSTANCE
layout(std430) readonly buffer _BufLocal2WorldRefs { uint chosen[]; };
#define plantNumber chosen[gl_InstanceID]
#else
#define plantNumber gl_InstanceID
#endif
#endif

uniform vec4 _GrassCutClippingParams;   // metres round the camera without plants, and in which they grow up behind
#ifdef KW_ENABLE_VEGETATIONCULL
uniform sampler2D _VegatatuibCullTexture;  // white where nothing grows
uniform vec4 _GrasCullParams;              // its sides and its middle on the ground
#endif

// A played scene clears the view.
float shownOf(vec3 foot) {
  float share = clamp((distance(foot, _WorldSpaceCameraPos) - _GrassCutClippingParams.x) / max(_GrassCutClippingParams.y, 0.01), 0, 1);
#ifdef KW_ENABLE_VEGETATIONCULL
  vec2 at = (foot.xz - _GrasCullParams.zw) / _GrasCullParams.xy + 0.5;
  if (all(equal(at, clamp(at, 0, 1))))
    share *= 1 - textureLod(_VegatatuibCullTexture, at, 0).r;
#endif
  return share;
}

#ifdef KW_WIND
uniform sampler2D _GlobalWorldColorMask;  // where grass has its other colour
uniform vec4 _GlobalGrassColorB;
uniform float _GlobalGrassColor_Saturation, _GlobalWorldColorMask_ContrastA, _GlobalWorldColorMask_ScaleA, _GlobalWorldColorMask_Tessellation_Far, _GlobalWorldColorMask_Tessellation_Near;

// Meadows are of one colour here and of another there. Flowers keep theirs.
vec3 grassOf(vec3 albedo, vec2 at) {
  if (textureSize(_GlobalWorldColorMask, 0).x <= 1 || albedo.g < max(albedo.r, albedo.b))
    return albedo;
  float share = max(textureLod(_GlobalWorldColorMask, at * 100 / _GlobalWorldColorMask_Tessellation_Near, 0).r, textureLod(_GlobalWorldColorMask, at * 100 / _GlobalWorldColorMask_Tessellation_Far, 0).r);
  float gray = dot(albedo, vec3(0.3, 0.59, 0.11));
  return mix(mix(vec3(gray), albedo, _GlobalGrassColor_Saturation), 2 * gray * _GlobalGrassColorB.rgb, clamp(pow(share, _GlobalWorldColorMask_ContrastA) * _GlobalWorldColorMask_ScaleA, 0, 1));
}
#else
#define grassOf(albedo, at) albedo
#endif

// Where a vertex stands, and the plant's own colour.
vec3 plantVertex(out vec3 tint) {
  vec3 world, foot;
#if defined(KW_ENABLE_GPUINSTANCE) || defined(KW_ENABLE_GPUINSTANCE_WITHOUT_INDEX)
  Plant plant = plants[plantNumber];
  vec2 turn = vec2(plant.sine, plant.cosine) * plantSize(plant, _WorldSpaceCameraPos);
  foot = plantPlace(plant);
  world = foot + vec3(turn.y * velt_Position.x + turn.x * velt_Position.z, length(turn) * velt_Position.y, turn.y * velt_Position.z - turn.x * velt_Position.x);
  tint = unpackUnorm4x8(plant.color).rgb;
#else
  world = velt_ObjectToWorld(velt_Position);
  foot = velt_MatrixM[3].xyz;
  tint = velt_ObjectColor.rgb;
#endif
  world = plantInWind(mix(foot, world, shownOf(foot)), velt_Color.a);
  vec2 away = world.xz - _SnakePoint.xz;
  float near = clamp(1 - length(away) / max(_SnakePoint.w, 0.01), 0, 1) * (1 - velt_Color.a) * clamp(_SnakeForce, 0, 1) * step(abs(world.y - _SnakePoint.y), 2);
  world += near * vec3(away.x, -0.35, away.y) * vec3(1.2, 1, 1.2);
#ifdef KW_GRASS_OFFSET
  // It falls away from the middle of the path.
  float lies = lyingAt(world.xz);
  if (lies > 0 && abs(world.y - GrassOffsetCameraPos.y) < 12) {
    vec2 aside = vec2(lyingAt(world.xz - vec2(0.2, 0)) - lyingAt(world.xz + vec2(0.2, 0)), lyingAt(world.xz - vec2(0, 0.2)) - lyingAt(world.xz + vec2(0, 0.2)));
    world += (1 - velt_Color.a) * GrassOffsetCameraPos.w * lies * vec3(aside.x * 0.8, -0.5, aside.y * 0.8);
  }
#endif
  return world;
}
#endif
