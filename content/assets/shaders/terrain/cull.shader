# Lists the pieces of ground that a view shows. A group takes one part of the land and divides it into 8 x 8 pieces.
compute "Farshore/TerrainCull"
keywords { TERRAIN_HIZ_CULL | TERRAIN_DISABLE_FRUS_CULL | TERRAIN_ENABLE_SEAMLESS | TERRAIN_BOUNDS_DEBUG }
include "velt/compute.glsl"
include "shaders/hiz_cull.glsl"
include "shaders/terrain/height.glsl"
kernel "Pieces" 8 8 1 {
  struct Piece { float x, z, level, west, south, east, north; };

  layout(std430) readonly buffer _FinalNodeList { int parts[]; };  // place and level of each
  VELT_APPEND(Piece, _CulledPatchList);
  #ifdef KW_TERRAIN_BOUNDS_DEBUG
  struct Bounds { float low[3], high[3], color[4]; };
  VELT_APPEND(Bounds, _PatchBoundsList);
  #endif
  uniform usampler2D _LodMap;               // level of each of the finest parts
  uniform vec4 _WorldLodParams;             // metres along the whole, metres between the finest vertices
  uniform vec4 _CameraFrustumPlanes[6];
  uniform int _HeightMapIndex;
  uniform float _BoundsHeightRedundance;

  const int cells = 16, sectors = 32;

  // How much coarser the land is on the other side.
  float stepTo(ivec2 sector, int level) {
  #ifndef KW_TERRAIN_ENABLE_SEAMLESS
    return 0;
  #endif
    if (any(lessThan(sector, ivec2(0))) || any(greaterThanEqual(sector, ivec2(sectors)))) return 0;
    return float(max(int(texelFetch(_LodMap, sector, 0).r) - level, 0));
  }

  void main() {
    int at = int(gl_WorkGroupID.x) * 3, level = parts[at + 2];
    float part = _WorldLodParams.x / float(sectors >> level), side = part / 8, cell = _WorldLodParams.y * float(1 << level);
    ivec2 own = ivec2(gl_LocalInvocationID.xy);
    vec2 from = vec2(parts[at], parts[at + 1]) * part - _WorldLodParams.x * 0.5 + vec2(own) * side, to = from + side;
    if (any(greaterThanEqual(from, g_LoadTerrainBounds.zw)) || any(lessThanEqual(to, g_LoadTerrainBounds.xy))) return;

    vec2 heights = vec2(1e9, -1e9);
    for (int i = 0; i < (cells + 1) * (cells + 1); i++) {
      float y = terrainHeight(clamp(from + vec2(i % (cells + 1), i / (cells + 1)) * cell, g_LoadTerrainBounds.xy, g_LoadTerrainBounds.zw), _HeightMapIndex);
      heights = vec2(min(heights.x, y), max(heights.y, y));
    }
    vec3 low = vec3(from.x, heights.x - _BoundsHeightRedundance, from.y), high = vec3(to.x, heights.y + _BoundsHeightRedundance, to.y);
  #ifndef KW_TERRAIN_DISABLE_FRUS_CULL
    for (int i = 0; i < 6; i++)
      if (dot(_CameraFrustumPlanes[i].xyz, mix(low, high, greaterThan(_CameraFrustumPlanes[i].xyz, vec3(0)))) + _CameraFrustumPlanes[i].w < 0) return;
  #endif
  #ifdef KW_TERRAIN_HIZ_CULL
    if (hizHides(low, high)) return;
  #endif

  #ifdef KW_TERRAIN_BOUNDS_DEBUG
    Bounds bounds = Bounds(float[](low.x, low.y, low.z), float[](high.x, high.y, high.z), float[](float(level) / 3, 1 - float(level) / 3, 0.4, 0.4));
    velt_append(_PatchBoundsList, bounds)
  #endif

    // Only pieces on the rim of their part have neighbours of other levels.
    ivec2 first = ivec2(parts[at], parts[at + 1]) << level, sector = first + (own << level) / 8;
    int last = 1 << level;
    Piece piece = Piece((from.x + to.x) * 0.5, (from.y + to.y) * 0.5, float(level),
      own.x == 0 ? stepTo(ivec2(first.x - 1, sector.y), level) : 0.0, own.y == 0 ? stepTo(ivec2(sector.x, first.y - 1), level) : 0.0,
      own.x == 7 ? stepTo(ivec2(first.x + last, sector.y), level) : 0.0, own.y == 7 ? stepTo(ivec2(sector.x, first.y + last), level) : 0.0);
    velt_append(_CulledPatchList, piece)
  }
}
