// Puts the vertices of a piece of ground where the device found it: on a square of its own size, at the height of the land.

layout(std430) readonly buffer _PatchList { float pieces[]; };  // middle, level, and the levels between it and its neighbours in the west, south, east and north
uniform vec4 _TerrainPatchInfo;  // cells along a side, metres between the finest vertices
uniform int _HeightMapIndex;

#ifdef VELT_VERTEX
vec3 terrainVertex() {
  int at = gl_InstanceID * 7, cells = int(_TerrainPatchInfo.x);
  ivec2 cell = ivec2(round(velt_Position.xz / _TerrainPatchInfo.y)) + cells / 2;
  // On a side with a coarser neighbour only the vertices count that both have.
  int west = 1 << int(pieces[at + 3]), south = 1 << int(pieces[at + 4]), east = 1 << int(pieces[at + 5]), north = 1 << int(pieces[at + 6]);
  if (cell.x == 0) cell.y -= cell.y % west;
  if (cell.x == cells) cell.y -= cell.y % east;
  if (cell.y == 0) cell.x -= cell.x % south;
  if (cell.y == cells) cell.x -= cell.x % north;
  vec2 place = vec2(pieces[at], pieces[at + 1]) + vec2(cell - cells / 2) * _TerrainPatchInfo.y * float(1 << int(pieces[at + 2]));
  place = clamp(place, g_LoadTerrainBounds.xy, g_LoadTerrainBounds.zw);
  return vec3(place.x, terrainHeight(place, _HeightMapIndex), place.y);
}
#endif
