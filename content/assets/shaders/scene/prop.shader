# Things of the scene that bear their colours in their vertices. The alpha there tells how firmly a vertex stands in the wind.
shader "Scene/Prop"
properties {
  _Color   color 1 1 1 1
  _Cull    float 2            # 0 for leaves, which are seen from both sides
  _SunTake float 1            # share of the sun's light that arrives
  _Glow    float 0            # light of its own
  _Reach   float 0            # of tufts, in metres, so that they can leave room for the eye
  _Sapling float 0            # 1 for young trees, which make room for the player
  _Crown   float 0            # metres from the foot of a tree to the top of its round crown, which draws up there where it would have to be cut
  velt_ClipHeight float 1     # metres above the eye below which near trees have no branches, so that they don't hide the player
}
keywords { _MAIN_LIGHT_SHADOWS | _SHADOW_CACHE | _ASM_SHADOW | _MAIN_LIGHT_SHADOWS_CASCADE | _SHADOWS_SOFT | _MULTI_LIGHTS | _ADDITIONAL_LIGHTS | _CLOUD_SHADOWS | _CHARACTER_SHADOWS | _ADDITIONAL_LIGHT_SHADOWS | _GBUFFER | _TREE | _WIND | _TREE_WIND }
include "velt/core.glsl"
include "shaders/light.glsl"
include "shaders/wind.glsl"
include "shaders/scene/prop.glsl"
pass "Prop" tag "Forward" {
  state { cull [_Cull] }
  vertex {
    uniform vec4 _EmissionInt, _EmissionCrossData;  // metres up to which things glow as they do near, and from which on only by a share
    out vec3 world, albedo, normal;
    out vec3 light;   // but the sun's
    flat out float shadowed;
    void main() {
      shadowed = velt_ObjectShadowed;
      world = propVertex();
      normal = velt_ObjectToWorldDirection(velt_Normal);
      albedo = velt_Color.rgb * _Color.rgb;
      light = skylightIn(world, normal) + lightAmongTrees(world, normal) + lamplightAt(world, normal) + _Glow * _EmissionInt.rgb * mix(1, _EmissionCrossData.z, smoothstep(_EmissionCrossData.y, _EmissionCrossData.x + 0.01, distance(world, _WorldSpaceCameraPos)));
      gl_Position = velt_WorldToClip(makeRoom(world));
#ifdef KW_TREE
      gl_ClipDistance[0] = aboveEye(world);
#endif
    }
  }
  fragment {
    in vec3 world, albedo, normal, light;
    flat in float shadowed;
#ifdef KW_TREE_WIND
    uniform sampler2D _LocalTerrainBlendMap, _LocalTerrainEncodeMap;  // the ground near the camera: its colour, and its height
    uniform vec4 _LocalTerrainParam01, _LocalTerrainParam02;          // west, south, east and north; metres from 0 to 1, and the height of 0, are the second and the last
    uniform float _EnableLocalBlending;

    // Earth and sand lie on the feet of things.
    vec3 onGround(vec3 c) {
      vec2 at = (world.xz - _LocalTerrainParam01.xy) / (_LocalTerrainParam01.zw - _LocalTerrainParam01.xy);
      if (_EnableLocalBlending < 0.5 || any(notEqual(at, clamp(at, 0, 1))))
        return c;
      float up = world.y - textureLod(_LocalTerrainEncodeMap, at, 0).r * _LocalTerrainParam02.y - _LocalTerrainParam02.w;
      return mix(textureLod(_LocalTerrainBlendMap, at, 0).rgb, c, smoothstep(0, 0.22, up + 0.04 * sin(world.x * 7 + 3 * sin(world.z * 5))));
    }
#else
#define onGround(c) c
#endif
    void main() {
      shadowTake = shadowed;
      finish(onGround(albedo), normal, light, _SunTake, world);
    }
  }
}
# Before the colours, and a little behind them: crowns hide most of their own leaves.
pass "Depth" tag "DepthOnly" {
  state { cull [_Cull]  colormask 0  bias 1 1 }
  vertex {
    void main() {
      vec3 world = propVertex();
      gl_Position = velt_WorldToClip(makeRoom(world));
#ifdef KW_TREE
      gl_ClipDistance[0] = aboveEye(world);
#endif
    }
  }
  fragment { void main() { } }
}
# Windows: the sun shines through all that is blue.
pass "ShadowCasterWindow" tag "ShadowCasterWindow" {
  state { cull Off  colormask 0 }
  vertex { out vec3 tint; void main() { tint = velt_Color.rgb; gl_Position = velt_ObjectToClip(velt_Position); } }
  fragment { in vec3 tint; void main() { if (tint.b > tint.r) discard; } }
}
pass "Shadow" tag "ShadowCaster" {
  state { cull [_Cull]  colormask 0 }
  vertex { void main() { gl_Position = velt_WorldToClip(castFrom(castingVertex(), velt_ObjectToWorldDirection(velt_Normal))); } }
  fragment { void main() { } }
}
