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
  _Far         float 0         # 1 for the coarse ground, which sinks where finer pieces lie round the eye
}
keywords { _MAIN_LIGHT_SHADOWS | _SHADOWS_SOFT | _MULTI_LIGHTS | _CLOUD_SHADOWS | _CHARACTER_SHADOWS | _ADDITIONAL_LIGHT_SHADOWS | _GBUFFER }
include "velt/core.glsl"
include "shaders/light.glsl"
pass "Ground" tag "Forward" {
  vertex {
    out vec3 world;
    out vec2 place;
    void main() {
      world = velt_ObjectToWorld(velt_Position);
      vec2 away = abs(world.xz - _WorldSpaceCameraPos.xz);
      world.y -= _Far * 40 * (1 - smoothstep(130, 190, max(away.x, away.y)));
      place = velt_UV0.xy;
      gl_Position = velt_WorldToClip(world);
    }
  }
  fragment {
    in vec3 world;
    in vec2 place;

    // The outer samples lie on the land's edges.
    vec2 onLand(sampler2D map) { vec2 size = vec2(textureSize(map, 0)); return (place / _LandSize.xy * (size - 1) + 0.5) / size; }

    void main() {
      vec4 relief = texture(_ReliefMap, onLand(_ReliefMap));
      vec3 n = vec3(relief.x * 2 - 1, 0, relief.y * 2 - 1), view = normalize(_WorldSpaceCameraPos - world), sun = _MainLightPosition.xyz;
      n.y = sqrt(max(1 - dot(n, n), 0));
      float hill = sun.x > 0 ? relief.z : relief.w, sunny = smoothstep(hill - 0.04, hill + 0.04, sun.y);
      vec4 weight = texture(_GroundMap, onLand(_GroundMap));
      vec3 side = n * n, rock = world / _LayerRepeat.z;
      side /= side.x + side.y + side.z;
      vec3 albedo = weight.r * texture(_Layer0, place / _LayerRepeat.x).rgb + weight.g * texture(_Layer1, place / _LayerRepeat.y).rgb
        + weight.b * (side.y * texture(_Layer2, rock.xz).rgb + side.x * texture(_Layer2, rock.zy).rgb + side.z * texture(_Layer2, rock.xy).rgb)
        + weight.a * texture(_Layer3, place / _LayerRepeat.w).rgb;
      albedo *= texture(_TintMap, onLand(_TintMap)).rgb * (255.0 / 128.0);
      // Grass seen flat shines.
      float grazing = 1 - max(dot(n, view), 0), square = grazing * grazing;
      float sheen = max(square * square * grazing * (0.45 + 0.95 * dot(sun, view)), 0);
      vec3 light = skylightAt(n) + lamplightAt(world, n);
      // Wet ground is darker and mirrors the sky.
      albedo *= 1 - 0.4 * _EnableRain;
      light += vec3(0.35 * _EnableRain * square) * _MobileFogColor.rgb / max(albedo, 0.05);
      finish(albedo, n, light, (1 + sheen) * sunny, world);
    }
  }
}
pass "Shadow" tag "ShadowCaster" {
  state { colormask 0 }
  vertex { void main() { gl_Position = velt_ObjectToClip(velt_Position); } }
  fragment { void main() { } }
}
