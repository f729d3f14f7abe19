# People and animals, in the light of the scene, with an edge of sky around them. They can be dyed, fade, dissolve and flash.
shader "Farshore/Creature/Normal"  queue 1900
properties {
  _Tex0_di  texture2D white   # colours
  _Tex0_id  texture2D black   # how much of the first, second and third dye each texel takes
  _Part     float 0           # 0 hair, animals and things, 1 bodies made of garments, 2 heads
  # Dyes replace the tone that is there and keep the painting. Black leaves it as it is.
  _MainColor_0 color 0 0 0 0        # hair; the skin of heads
  _MainColor_1 color 0 0 0 0        # eyes
  _MainColor_2 color 0 0 0 0        # brows
  _BaseColor_Black_1 color 0 0 0 0  # eyes, if they have several colours
  _MainColor_Skin color 0 0 0 0     # hands
  _BaseColor_Red_0 color 0 0 0 0    _BaseColor_Green_0 color 0 0 0 0    _BaseColor_Blue_0 color 0 0 0 0    # also tops
  _BaseColor_Red_1 color 0 0 0 0    _BaseColor_Green_1 color 0 0 0 0    _BaseColor_Blue_1 color 0 0 0 0    # gloves
  _BaseColor_Red_2 color 0 0 0 0    _BaseColor_Green_2 color 0 0 0 0    _BaseColor_Blue_2 color 0 0 0 0    # trousers
  _BaseColor_Red_3 color 0 0 0 0    _BaseColor_Green_3 color 0 0 0 0    _BaseColor_Blue_3 color 0 0 0 0    # shoes
  _Clip        float 1         # share that is seen
  _Dissolution float 0         # 0 whole, 1 gone
  _DissolutionColor01 color 1 0.6 0.2 1
  _FxRange     float 0         # strength of a flash
  _FxColor     color 1 1 1 1
  _OutLineWeight   float 1
  _OutLineColor    color 0.04 0.02 0.024 1
}
keywords { _MAIN_LIGHT_SHADOWS | _SHADOWS_SOFT | _MULTI_LIGHTS | _CLOUD_SHADOWS | _GBUFFER | _Creature_Clip_ON | _DISSOLUTION_ON }
include "velt/core.glsl"
include "shaders/light.glsl"
pass "Creature" tag "Forward" {
  vertex {
    out vec3 world, normal;
    out vec2 uv;
    flat out vec3 dye1, dye2, dye3, skin;
    void main() {
      world = velt_ObjectToWorld(velt_Position);
      normal = velt_ObjectToWorldNormal(velt_Normal);
      gl_Position = velt_WorldToClip(world);
      uv = velt_UV0.xy;
      skin = vec3(0);
      dye1 = any(greaterThan(_BaseColor_Red_0.rgb, vec3(0))) ? _BaseColor_Red_0.rgb : _MainColor_0.rgb;
      dye2 = _BaseColor_Green_0.rgb;
      dye3 = _BaseColor_Blue_0.rgb;
      if (_Part > 1.5) {
        dye1 = _MainColor_0.rgb;
        dye2 = max(_MainColor_1.rgb, _BaseColor_Black_1.rgb);
        dye3 = _MainColor_2.rgb;
      } else if (_Part > 0.5) {
        // Every garment has its own part of the picture.
        uv = velt_UV1.xy;
        if (uv.y < 0.5 && uv.x < 0.5) {
          dye1 = _BaseColor_Red_0.rgb;
        } else if (uv.y < 0.5) {
          dye1 = _BaseColor_Red_2.rgb;  dye2 = _BaseColor_Green_2.rgb;  dye3 = _BaseColor_Blue_2.rgb;
        } else if (uv.x < 0.5) {
          dye1 = _BaseColor_Red_3.rgb;  dye2 = _BaseColor_Green_3.rgb;  dye3 = _BaseColor_Blue_3.rgb;
        } else {
          dye1 = _BaseColor_Red_1.rgb;  dye2 = _BaseColor_Green_1.rgb;  dye3 = _BaseColor_Blue_1.rgb;
          skin = _MainColor_Skin.rgb;
        }
      }
    }
  }
  fragment {
    in vec3 world, normal;
    in vec2 uv;
    flat in vec3 dye1, dye2, dye3, skin;

    float brightness(vec3 c) { return dot(c, vec3(0.3, 0.59, 0.11)); }

    vec3 dyed(vec3 albedo) {
      vec4 share = vec4(texture(_Tex0_id, uv).rgb, 0);
      share.a = clamp(1 - share.r - share.g - share.b, 0, 1);
      // Without what isn't dyed.
      share *= vec4(greaterThan(vec4(brightness(dye1), brightness(dye2), brightness(dye3), brightness(skin)), vec4(0)));
      // How much lighter or darker than its surroundings the painting is here.
      float shade = clamp(brightness(albedo) / max(brightness(textureLod(_Tex0_di, uv, 5).rgb), 0.02), 0.5, 1.6);
      vec3 tone = velt_ToLinear(dye1) * share.r + velt_ToLinear(dye2) * share.g + velt_ToLinear(dye3) * share.b + velt_ToLinear(skin) * share.a;
      return albedo * (1 - min(share.r + share.g + share.b + share.a, 1)) + tone * shade;
    }

#ifdef KW_DISSOLUTION_ON
    float grain(vec3 p) {
      vec3 i = floor(p), f = smoothstep(0, 1, fract(p));
      vec4 at = vec4(0, 1, 57, 58) + dot(i, vec3(1, 57, 113));
      vec4 low = fract(sin(at) * 43758.5453), high = fract(sin(at + 113) * 43758.5453);
      vec4 c = mix(low, high, f.z);
      return mix(mix(c.x, c.y, f.x), mix(c.z, c.w, f.x), f.y);
    }
#endif

    void main() {
#ifdef KW_Creature_Clip_ON
      const float order[16] = float[](0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5);
      ivec2 dot4 = ivec2(gl_FragCoord.xy) & 3;
      if (_Clip * 16 <= order[dot4.y * 4 + dot4.x] + 0.5)
        discard;
#endif
      vec3 n = normalize(normal), toEye = normalize(_WorldSpaceCameraPos - world);
      vec3 albedo = texture(_Tex0_di, uv).rgb;
      if (brightness(dye1 + dye2 + dye3 + skin) > 0)
        albedo = dyed(albedo);
      float sun = max(dot(n, _MainLightPosition.xyz), 0);
      if (sun > 0)
        sun *= sunlightAt(world);
      float edge = 1 - max(dot(n, toEye), 0);
      vec3 sky = skylightAt(n) + lamplightAt(world, n);
      vec3 seen = albedo * (_MainLightColor.rgb * sun + sky) + sky * (0.35 * edge * edge * edge * albedo + 0.04 * edge * edge * edge);
      seen = mix(seen, _FxColor.rgb, clamp(_FxRange, 0, 1) * (0.25 + 0.75 * edge));
#ifdef KW_DISSOLUTION_ON
      float left = grain(world * 14) * 0.7 + grain(world * 37) * 0.3 - _Dissolution * 1.1 + 0.05;
      if (left < 0)
        discard;
      seen = mix(_DissolutionColor01.rgb * 2, seen, clamp(left * 14, 0, 1));
#endif
      finishLit(seen, world);
    }
  }
}
pass "Outline" tag "Outline" {
  state { cull Front }
  vertex {
    out vec3 world;
    out vec2 uv;
    void main() {
      uv = _Part > 0.5 && _Part < 1.5 ? velt_UV1.xy : velt_UV0.xy;
      world = velt_ObjectToWorld(velt_Position);
      // As wide on the screen, near or far, until it would be wider than fingers.
      world += velt_ObjectToWorldNormal(velt_Normal) * (_OutLineWeight * min(0.0014 * distance(world, _WorldSpaceCameraPos), 0.012));
      gl_Position = velt_WorldToClip(world);
    }
  }
  fragment {
    in vec3 world;
    in vec2 uv;
    void main() { finishLit(_OutLineColor.rgb + 0.12 * textureLod(_Tex0_di, uv, 3).rgb, world); }
  }
}
pass "Shadow" tag "ShadowCaster" {
  state { colormask 0 }
  vertex { void main() { gl_Position = velt_ObjectToClip(velt_Position); } }
  fragment { void main() { } }
}
