# Colour and relief of the ground from above, for one square round the player.
shader "Farshore/TerrainVT/TerrainVTGenerator"
properties {
  _GroundMap texture2D white
  _TintMap   texture2D gray
  _ReliefMap texture2D gray
  _Layer0    texture2D white
  _Layer1    texture2D white
  _Layer2    texture2D white
  _Layer3    texture2D white
  _LandSize    vector 1 1 1 0
  _LayerRepeat vector 1 1 1 1
  _DiffuseRemapScale0 vector 1 1 1 1    _DiffuseRemapScale1 vector 1 1 1 1    _DiffuseRemapScale2 vector 1 1 1 1    _DiffuseRemapScale3 vector 1 1 1 1
}
keywords { _USING_GLOBAL_TERRAIN_CLIFF }
include "velt/core.glsl"
include "shaders/terrain/height.glsl"
include "shaders/terrain/ground.glsl"
include "shaders/terrain/layers.glsl"
pass "Picture" {
  state { cull Off  ztest Always  zwrite off }
  vertex {
    uniform vec4 _TerrainVTRing;  // middle of the square, its scale
    out vec2 place;
    void main() {
      place = velt_ObjectToWorld(velt_Position).xz;
      gl_Position = vec4((place - _TerrainVTRing.xy) * _TerrainVTRing.z, 0, 1);
    }
  }
  fragment {
    in vec2 place;
    layout(location = 0) out vec4 color;
    layout(location = 1) out vec4 relief;
    void main() {
      relief = onLand(_ReliefMap, place);
      color = vec4(groundAlbedo(place, vec3(place.x, terrainHeight(place, 0), place.y), groundNormal(relief)), 1);
    }
  }
}
