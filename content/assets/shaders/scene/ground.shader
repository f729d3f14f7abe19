# The ground of a landscape, of up to four layers. Texture coordinates are metres on the land.
shader "Scene/Ground"  queue Geometry+10
properties {
  _GroundMap texture2D white   # weights of the layers
  _TintMap   texture2D gray    # plain numbers that multiply the layers; 128 leaves them as they are
  _ReliefMap texture2D gray    # slopes to the east and to the north, height of the ground before the sun in the east and in the west
  _Layer0    texture2D white
  _Layer1    texture2D white
  _Layer2    texture2D white   # for steep places: projected from three sides
  _Layer3    texture2D white
  _LandSize    vector 1 1 1 0  # metres to the east and to the north, metres between the samples of the map
  _LayerRepeat vector 1 1 1 1  # metres after which each layer repeats
  # What a tile multiplies its layers with.
  _DiffuseRemapScale0 vector 1 1 1 1    _DiffuseRemapScale1 vector 1 1 1 1    _DiffuseRemapScale2 vector 1 1 1 1    _DiffuseRemapScale3 vector 1 1 1 1
  # What layers look like from far.
  _LayerColor0 color 1 1 1 1    _LayerColor1 color 1 1 1 1    _LayerColor2 color 1 1 1 1    _LayerColor3 color 1 1 1 1
}
keywords { _MAIN_LIGHT_SHADOWS | _SHADOW_CACHE | _ASM_SHADOW | _MAIN_LIGHT_SHADOWS_CASCADE | _SHADOWS_SOFT | _MULTI_LIGHTS | _ADDITIONAL_LIGHTS | _CLOUD_SHADOWS | _CHARACTER_SHADOWS | _ADDITIONAL_LIGHT_SHADOWS | _GBUFFER | _FAR_GROUND | _QUALITY_LOW | _USING_GLOBAL_TERRAIN_CLIFF }
include "velt/core.glsl"
include "shaders/light.glsl"
include "shaders/drops.glsl"
include "shaders/terrain/ground.glsl"
include "shaders/terrain/layers.glsl"
pass "Ground" tag "Forward" {
  vertex {
    out vec3 world;
    out vec2 place;
    void main() {
      world = velt_ObjectToWorld(velt_Position);
#ifdef KW_FAR_GROUND
      // It sinks where finer pieces lie round the eye.
      vec2 away = abs(world.xz - _WorldSpaceCameraPos.xz);
      world.y -= 40 * (1 - smoothstep(130, 190, max(away.x, away.y)));
#endif
      place = velt_UV0.xy;
      gl_Position = velt_WorldToClip(world);
    }
  }
  fragment {
    in vec3 world;
    in vec2 place;

    void main() {
      vec4 relief = onLand(_ReliefMap, place);
      finishGround(groundAlbedo(place, world, groundNormal(relief)), relief, world);
    }
  }
}
pass "Shadow" tag "ShadowCaster" {
  state { colormask 0 }
  vertex {
    void main() {
      // What hangs down at the edges of a piece has its normal turned round, as long as it hangs. It would throw thin lines on the neighbours.
      float hangs = velt_Normal.y < 0 ? length(velt_Normal) : 0;
      vec3 normal = hangs > 0 ? velt_Normal / -hangs : velt_Normal;
      gl_Position = velt_WorldToClip(castFrom(velt_ObjectToWorld(velt_Position + vec3(0, hangs, 0)), normal));
    }
  }
  fragment { void main() { } }
}
