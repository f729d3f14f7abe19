// Heights of the whole scene's ground.

uniform sampler2DArray g_TerrainHeightMaps;  // from 0 to 1
uniform vec4 g_TerrainHeightBounds;          // west, south, width and depth of what they cover
uniform vec4 g_TerrainVTYInfo;               // metres from 0 to 1, height of 0
uniform vec4 g_LoadTerrainBounds;            // rectangle of the ground that is there: west, south, east, north

// The outer samples lie on the land's edges.
float terrainHeight(vec2 place, int slice) {
  vec2 size = vec2(textureSize(g_TerrainHeightMaps, 0).xy);
  vec2 at = ((place - g_TerrainHeightBounds.xy) / g_TerrainHeightBounds.zw * (size - 1) + 0.5) / size;
  return textureLod(g_TerrainHeightMaps, vec3(at, slice), 0).r * g_TerrainVTYInfo.x + g_TerrainVTYInfo.y;
}
