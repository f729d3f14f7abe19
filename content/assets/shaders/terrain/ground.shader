# Ground whose pieces the graphics device has found, with the colours of the pictures from above.
shader "Farshore/TerrainGpu"  queue Geometry+10
keywords { _MAIN_LIGHT_SHADOWS | _SHADOW_CACHE | _ASM_SHADOW | _MAIN_LIGHT_SHADOWS_CASCADE | _SHADOWS_SOFT | _MULTI_LIGHTS | _ADDITIONAL_LIGHTS | _CLOUD_SHADOWS | _CHARACTER_SHADOWS | _ADDITIONAL_LIGHT_SHADOWS | _GBUFFER | ENABLE_PATCH_DEBUG | ENABLE_NODE_DEBUG | ENABLE_MIP_DEBUG }
include "velt/core.glsl"
include "shaders/light.glsl"
include "shaders/terrain/height.glsl"
include "shaders/drops.glsl"
include "shaders/terrain/ground.glsl"
include "shaders/terrain/pieces.glsl"
pass "Ground" {
  vertex {
    out vec3 world;
    flat out vec2 piece;  // its number, its level
    void main() {
      world = terrainVertex();
      piece = vec2(gl_InstanceID, pieces[gl_InstanceID * 7 + 2]);
      gl_Position = velt_WorldToClip(world);
    }
  }
  fragment {
    uniform sampler2DArray g_TerrainColorVT, g_TerrainNormalVT, g_TerrainHoleMaps;
    uniform vec4 g_TerrainVTLod[8];  // middle and side of each square
    uniform int g_TerrainVTLodCount;
    in vec3 world;
    flat in vec2 piece;

    vec3 tintOf(float i) { return 0.25 + 0.75 * fract(i * vec3(0.37, 0.61, 0.83) + vec3(0.9, 0.3, 0.1)); }

    void main() {
      vec2 part = (world.xz - g_TerrainHeightBounds.xy) / g_TerrainHeightBounds.zw;
      if (texture(g_TerrainHoleMaps, vec3(part, _HeightMapIndex)).r < 0.5) discard;
      // The finest square that has the place.
      int ring = 0;
      for (; ring < g_TerrainVTLodCount - 1; ring++) {
        vec2 off = abs(world.xz - g_TerrainVTLod[ring].xz);
        if (max(off.x, off.y) < 0.49 * g_TerrainVTLod[ring].w) break;
      }
      // The same for all four pixels that a processor that draws looks up at once.
      vec2 odd = 1 - 2 * vec2(ivec2(gl_FragCoord.xy) & 1);
      ring = max(ring, ring + int(odd.x * dFdx(float(ring))));
      ring = max(ring, ring + int(odd.y * dFdy(float(ring))));
      vec4 square = g_TerrainVTLod[ring];
      float size = float(textureSize(g_TerrainColorVT, 0).x), scale = (1 - 2 / size) / square.w;
      // Coarse levels of the pictures mix in what lies beyond the land: they are held back, and looked up so far inside that nothing of it is seen.
      vec2 dx = dFdx(world.xz) * scale, dy = dFdy(world.xz) * scale;
      float texels = max(length(dx), length(dy)) * size, most = min(8 / max(texels, 1), 1), rim = 1.5 * clamp(2 * texels, 1, 8) / (scale * size);
      dx *= most;
      dy *= most;
      vec2 inside = clamp(world.xz, g_LoadTerrainBounds.xy + rim, g_LoadTerrainBounds.zw - rim);
      vec3 at = vec3((inside - square.xz) * scale + 0.5, _HeightMapIndex * g_TerrainVTLodCount + ring);
      vec3 albedo = textureGrad(g_TerrainColorVT, at, dx, dy).rgb;
    #ifdef KW_ENABLE_PATCH_DEBUG
      albedo *= tintOf(piece.x);
    #endif
    #ifdef KW_ENABLE_NODE_DEBUG
      albedo *= tintOf(piece.y);
    #endif
    #ifdef KW_ENABLE_MIP_DEBUG
      albedo *= tintOf(float(ring));
    #endif
      finishGround(albedo, textureGrad(g_TerrainNormalVT, at, dx, dy), world);
    }
  }
}
pass "Shadow" {
  state { colormask 0 }
  vertex {
    void main() {
      gl_Position = velt_WorldToClip(castFrom(terrainVertex(), vec3(0, 1, 0)));
      // What stands between the map and the sun casts its shadow all the same.
      gl_Position.z = max(gl_Position.z, -gl_Position.w);
    }
  }
  fragment { void main() { } }
}
