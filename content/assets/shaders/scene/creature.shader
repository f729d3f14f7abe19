# People and animals, in the light of the scene, with an edge of sky around them. They can be dyed, fade, dissolve and flash.
shader "Farshore/Creature/Normal"  queue 1900
properties {
  _Tex0_di  texture2D white   # colours
  _Tex0_id  texture2D black   # how much of the first, second and third dye each texel takes
  _Tex0_e   texture2D black   # light that it gives off by itself
  _Part     float 0           # 0 hair, animals and things, 1 bodies made of garments
  _UVOffset vector 0 2 0.8 0  # the first is 1 when one garment has the whole picture
  # Dyes replace the tone that is there and keep the painting. Black leaves it as it is.
  _MainColor_0 vector 0 0 0 0       # hair; the skin of faces
  _MainColor_Skin vector 0 0 0 0     # hands
  _BaseColor_Red_0 vector 0 0 0 0    _BaseColor_Green_0 vector 0 0 0 0    _BaseColor_Blue_0 vector 0 0 0 0    # also tops
  _BaseColor_Red_1 vector 0 0 0 0    _BaseColor_Green_1 vector 0 0 0 0    _BaseColor_Blue_1 vector 0 0 0 0    # gloves
  _BaseColor_Red_2 vector 0 0 0 0    _BaseColor_Green_2 vector 0 0 0 0    _BaseColor_Blue_2 vector 0 0 0 0    # trousers
  _BaseColor_Red_3 vector 0 0 0 0    _BaseColor_Green_3 vector 0 0 0 0    _BaseColor_Blue_3 vector 0 0 0 0    # shoes
  _BaseIntensityGroup_0 vector 1 1 1 1    _BaseIntensityGroup_1 vector 1 1 1 1    _BaseIntensityGroup_2 vector 1 1 1 1    _BaseIntensityGroup_3 vector 1 1 1 1    # by how much the dyes of garments are brighter
  # Faces alone have these. What is black has a colour of its own.
  _Tex0_d   texture2D white   # lips and lids, where white is bare; the light in eyes; mouths
  _Lash_d   texture2D white
  _Feature0 texture2D black   # stickers; where they sit: size, place, angle
  _Feature3 texture2D black
  _Feature_Vector vector 1 0 0 0     _Open_Feature_Flip float 0
  _Feature3_Vector vector 1 0 0 0    _Open_Feature3_Flip float 0
  _MainColor_2 vector 0 0 0 0    _MainColor_3 vector 0 0 0 0    _MainColor_5 vector 0 0 0 0    # brows, lashes, beard
  _MainColor_Feature0 vector 0 0 0 0    _MainColor_Feature1 vector 0 0 0 0    _MainColor_Feature2 vector 0 0 0 0    _MainColor_Feature3 vector 0 0 0 0    # sticker, lids, lips, sticker
  _BaseColor_Black_1 vector 0.2 0.55 0.62 0  # left eye; its rim, glow and pupil are called like the dyes of gloves
  _BaseColor_Black_R vector 0.2 0.55 0.62 0    _BaseColor_Blue_R vector 0 0 0 0    _BaseColor_Green_R vector 0 0 0 0    _BaseColor_Red_R vector 0 0 0 0
  _BaseColor_Red_7 vector 0 0 0 0    # the stones of earrings
  _Clip        float 1         # share that is seen
  _Dissolution float 0         # 0 whole, 1 gone
  _DissolutionColor01 color 1 0.6 0.2 1
  _BottomClip  color 0 0.5 0.1 0   # what is below the last number, in metres above the feet, is cut off
  _BreakProgress float 0       # 0 whole, 1 burst into pieces
  _BreakColor  color 1 0.6 0.2 1
  _BreakOffset float 0.3       # how far the pieces fly
  _FxRange     float 0         # strength of a flash
  _FxColor     color 1 1 1 1
  _FXOutLineColor color 1 1 1 1
  _LineWidth   float 0         # share of the edge that has the other colour
  _FxMode      float 0         # 1 flashes along a sharp line
  _FxHardWidth float 0.3
  _EmissionColor color 0 0 0 0 # light of its own
  _IsRunning   float 0         # glows from the feet up
  _RunningColorInt float 0     _RunningHeight float 0.5     _RunningBreath float 0
  _GhostDir    color 0 0 0 0   # where it comes from, and how many metres it trails behind
  _GhostColor  color 1 1 1 1
  _UseFresnel  float 0         # light along the edges
  _FresnelColor color 1 1 1 1
  _FresnelParms color 0.5 1 0 0    # width, strength
  _DarkShadow  color 0 0 0 0   # the darkness that it stands in, and how deep
  _RimColor    vector 1 1 1 1  # of the light along its edges there
  _Stone       float 0         # how far it has turned to stone
  _StoneColor  color 0.5 0.5 0.5 1
  _MatCap      texture2D white # how stone takes the light, by where it faces
  _MatCapColor color 1 1 1 1
  _StoneMatCapIntensity float 1
  _ElementColor color 1 1 1 1  # ice, fire and the like that hold the body
  _ElementTex  texture2D white
  _ElementParms color 0 0 0.6 0    # speed, strength
  _ResonanceDynamicControl float 0 # figures of light: where the wave is, from 0 to 1
  _ResonanceColor color 0.3 0.7 1 1
  _ResonanceOutlineColor color 0.8 0.95 1 1
  _ResonanceClip float 0
  _ResonanceScale float 1
  _CameraLightParm color 0 0 0 0   # a sun that turns with the camera, and its strength
  _SampleShadowBias float 0    # 1: others throw no shadow on it
  _RaiseHeight float 0         # heels
  _StencilRef  float 10
  _CompFunc    float 8
  _OutlineCompFunc float 8
  _OutLineWeight   float 1
  _OutLineColor    color 0.04 0.02 0.024 1
}
keywords { _MAIN_LIGHT_SHADOWS | _SHADOW_CACHE | _ASM_SHADOW | _MAIN_LIGHT_SHADOWS_CASCADE | _SHADOWS_SOFT | _MULTI_LIGHTS | _ADDITIONAL_LIGHTS | _CLOUD_SHADOWS | _CHARACTER_SHADOWS | _ADDITIONAL_LIGHT_SHADOWS | _OFFSET_SHADOW | _GBUFFER | _GLOW_ON | _Creature_Clip_ON | _DISSOLUTION_ON | _STONE_ON | _GHOST_ON | ELEMENTACTIVE | _RESONANCE_ON | _Creature_Face }
include "velt/core.glsl"
include "shaders/light.glsl"
include "shaders/face.glsl"
include "shaders/moved.glsl"
include "shaders/scene/fading.glsl"
pass "Creature" tag "Forward" {
  state { stencil ref=[_StencilRef] comp=[_CompFunc] pass=Replace }
  vertex {
    out vec3 world, normal;
    out vec2 uv, front;
    out vec4 glow;    // light of its own, and how much brighter its colours are
    out float height; // above the feet
    out float trail;
    flat out vec3 dye1, dye2, dye3, skin;
#ifdef VELT_CROWD
    // So many rows lie between those of one garment and the next.
#define ofGarment(kind, step) velt_Row(kind##_0_Row + uint(step * garment))
#else
#define ofGarment(kind, step) vec4[](kind##_0, kind##_1, kind##_2, kind##_3)[garment]
#endif
    void main() {
      world = velt_ObjectToWorld(velt_Position);
      world.y += _RaiseHeight;
      height = world.y - velt_MatrixM[3].y;
      normal = velt_ObjectToWorldNormal(velt_Normal);
      trail = 0;
#ifdef KW_GHOST_ON
      // What faces back is drawn out into a veil.
      trail = max(-dot(normal, _GhostDir.xyz), 0);
      world -= _GhostDir.xyz * (_GhostDir.w * trail * trail * (0.75 + 0.25 * sin(height * 9)));
#endif
      float running = 1.5 * _IsRunning * _RunningColorInt * clamp(1 - height / max(_RunningHeight, 0.01), 0, 1) * (1 - _RunningBreath * (0.25 + 0.25 * sin(_Time.y * 5)));
      glow = vec4(_EmissionColor.rgb + _GhostColor.rgb * trail, running);
#ifdef KW_DISSOLUTION_ON
      world += normal * (_BreakProgress * _BreakOffset * (0.3 + 0.3 * sin(dot(floor(velt_Position * 9), vec3(7, 13, 29)))));
#endif
      gl_Position = velt_WorldToClip(world);
      uv = velt_UV0.xy;
      front = velt_UV1.xy;
      // Every garment has its own part of the picture.
      int garment = 0;
      if (_Part > 0.5 && _UVOffset.x < 0.5) {
        uv = velt_UV1.xy;
        garment = uv.y < 0.5 ? uv.x < 0.5 ? 0 : 2 : uv.x < 0.5 ? 3 : 1;
      }
      skin = garment == 1 ? _MainColor_Skin.rgb : vec3(0);
      dye1 = ofGarment(_BaseColor_Red, 3).rgb;
      dye2 = ofGarment(_BaseColor_Green, 3).rgb;
      dye3 = ofGarment(_BaseColor_Blue, 3).rgb;
      if (_Part > 0.5) {
        vec3 bright = ofGarment(_BaseIntensityGroup, 1).rgb;
        dye1 *= bright.r;
        dye2 *= bright.g;
        dye3 *= bright.b;
      } else if (all(lessThanEqual(dye1, vec3(0))))
        dye1 = _MainColor_0.rgb;
    }
  }
  fragment {
    in vec3 world, normal;
    in vec2 uv, front;
    in vec4 glow;
    in float height;
    in float trail;
    flat in vec3 dye1, dye2, dye3, skin;

    // The light that a land has for people: colours of sun and sky, where it comes from, and where the camera wants it to come from.
    uniform vec4 _UELightColor, _UESkylightColor, _CreatureLightDir, _GloabCameraLightParm;
    uniform float _CameraLight2World;
    uniform vec4 _CreatureMainLightParam1;  // light of the sun that is left in the shade, 0 where the land has none for people, -, brightness of lamps
    uniform vec4 _CreatureMainLightParam2;  // light of the sky from below

    float brightness(vec3 c) { return dot(c, vec3(0.3, 0.59, 0.11)); }

#ifdef KW_CLOUD_SHADOWS
    uniform sampler2D _OutfitAndSkinLut, _HairLUT, _MonsterLUT;  // what each colour becomes in the shade
    uniform vec4 LUTScaleOffset;  // 1 / size of the tables, squares in a row less one

    vec3 inShade(vec3 c) {
      vec3 seen = sqrt(clamp(c, 0.002, 1));
      float square = floor(seen.b * LUTScaleOffset.z + 0.5);
      vec2 at = (seen.rg * LUTScaleOffset.z + 0.5) * LUTScaleOffset.xy + vec2(square * LUTScaleOffset.y, 0);
#ifdef KW_Creature_Face
      vec3 dark = texture(_OutfitAndSkinLut, at).rgb;
#else
      // Hair is dyed; animals are not.
      vec3 dark = _Part > 0.5 ? texture(_OutfitAndSkinLut, at).rgb : any(greaterThan(_MainColor_0.rgb, vec3(0))) ? texture(_HairLUT, at).rgb : texture(_MonsterLUT, at).rgb;
#endif
      // Between the squares colours go on evenly.
      vec3 change = dark / vec3(seen.rg, max(square / LUTScaleOffset.z, 0.03));
      return c * min(change * change, vec3(1.2));
    }
#else
#define inShade(c) c
#endif

    vec3 dyed(vec3 albedo) {
      vec4 share = vec4(texture(_Tex0_id, uv).rgb, 0);
      share.a = clamp(1 - share.r - share.g - share.b, 0, 1);
      // Without what isn't dyed.
      share *= vec4(greaterThan(vec4(brightness(dye1), brightness(dye2), brightness(dye3), brightness(skin)), vec4(0)));
      // How much lighter or darker than its surroundings the painting is here.
      float shade = clamp(brightness(albedo) / max(brightness(textureLod(_Tex0_di, uv, 5).rgb), 0.02), 0.5, 1.6);
      vec3 tone = toLinear(dye1) * share.r + toLinear(dye2) * share.g + toLinear(dye3) * share.b + toLinear(skin) * share.a;
      return albedo * (1 - min(share.r + share.g + share.b + share.a, 1)) + tone * shade;
    }

    // Tints all light on characters; none was set yet without alpha.
    uniform vec4 _creatureLightColor;

    // Of the lamp that shines for characters only.
    uniform float g_CharacterLightEnable;
    uniform vec4 g_CharacterLightColor, g_CharacterLightDirection, g_CharacterLightAttenuation;

    vec3 ownLampAt(vec3 n) {
      if (g_CharacterLightEnable < 0.5)
        return vec3(0);
      vec3 way = g_CharacterLightDirection.xyz - world;
      float far = dot(way, way), share = min(far * g_CharacterLightAttenuation.x, 1);
      return g_CharacterLightColor.rgb * ((0.3 + 0.7 * max(dot(n, way) * inversesqrt(max(far, 0.0001)), 0)) * (1 - share) * (1 - share));
    }

#if defined KW_OFFSET_SHADOW && defined KW_Creature_Face
    uniform sampler2D _ShadowOffsetDepth;
    uniform vec4 _ShadowOffsetParam;  // metres towards the light, metres that count as in front; heads look farther

    // 0 where hair hangs a little before the skin, on the way to the light.
    float behindStrands(vec3 towardsLight) {
      vec4 at = velt_WorldToClip(world + towardsLight * (_ShadowOffsetParam.x + _ShadowOffsetParam.z));
      float strands = 1 / (textureLod(_ShadowOffsetDepth, at.xy / at.w * 0.5 + 0.5, 0).r * _ZBufferParams.z + _ZBufferParams.w), before = -(velt_MatrixV * vec4(world, 1)).z - strands;
      return 1 - smoothstep(0, _ShadowOffsetParam.y, before) * smoothstep(0.4, 0.3, before);
    }
#endif

    void main() {
      vec3 n = normalize(normal), toEye = normalize(_WorldSpaceCameraPos - world);
#ifdef KW_Creature_Face
      vec3 albedo = faceAt(uv, front);
#else
      vec3 albedo = texture(_Tex0_di, uv).rgb;
      if (brightness(dye1 + dye2 + dye3 + skin) > 0)
        albedo = dyed(albedo);
#endif
      bool hasOwnSun = _CameraLightParm.w > 0, ofLand = _CreatureMainLightParam1.y > 0;
      vec3 towardsSun = _MainLightPosition.xyz;
      float open = 0;   // to light that nothing of the scene stands before
      if (hasOwnSun) {
        towardsSun = normalize(mat3(velt_MatrixInvV) * _CameraLightParm.xyz);
        open = 1;
      } else if (ofLand) {
        open = _GloabCameraLightParm.w;
        towardsSun = normalize(mix(_CreatureLightDir.xyz, _CameraLight2World > 0.5 ? mat3(velt_MatrixInvV) * _GloabCameraLightParm.xyz : _GloabCameraLightParm.xyz, open));
      }
      deeper = 0;
      float sun = max(dot(n, towardsSun), 0) * (hasOwnSun ? _CameraLightParm.w : 1);
      if (sun > 0 && open < 1 && _SampleShadowBias < 0.5)
        sun *= mix(sunlightAt(world), 1, open);
#if defined KW_OFFSET_SHADOW && defined KW_Creature_Face
      if (sun > 0 && !hasOwnSun)
        sun *= behindStrands(towardsSun);
#endif
      albedo = mix(inShade(albedo), albedo, smoothstep(0, 0.45, sun));
      float edge = 1 - max(dot(n, toEye), 0);
      vec3 sunColor = _MainLightColor.rgb, sky = skylightIn(world, n), lamps = lamplightAt(world, n) + ownLampAt(n);
      if (ofLand) {
        sun = mix(_CreatureMainLightParam1.x, 1, sun);
        sunColor = _UELightColor.rgb;
        sky = _UESkylightColor.rgb * mix(_CreatureMainLightParam2.x, 1, 0.5 + 0.5 * n.y) + lamps * _CreatureMainLightParam1.w;
      } else
        // Skin would turn grey in the full blue of the sky.
        sky = mix(vec3(1.06, 1, 0.97) * brightness(sky), sky, 0.35) + lamps;
      if (_creatureLightColor.a > 0) {
        sunColor *= _creatureLightColor.rgb;
        sky *= _creatureLightColor.rgb;
      }
#ifdef KW_STONE_ON
      vec3 seenNormal = mat3(velt_MatrixV) * n;
      vec3 stone = _StoneColor.rgb * _MatCapColor.rgb * texture(_MatCap, seenNormal.xy * 0.48 + 0.5).rgb * _StoneMatCapIntensity;
      albedo = mix(albedo, stone * (0.45 + 0.9 * brightness(albedo)), _Stone);
#endif
      // Close to a fire or a lantern people are no brighter than by day, and take only half of its colour.
      vec3 light = sunColor * sun + sky;
      light = 0.5 * (min(light, 0.9) + light * 0.9 / max(max(light.r, light.g), max(light.b, 0.9)));
      vec3 seen = albedo * (light + glow.a) + min(sky, light) * (0.35 * edge * edge * edge * albedo + 0.04 * edge * edge * edge) + glow.rgb * (0.3 + 0.7 * albedo);
#ifdef KW_GLOW_ON
      seen += 2 * texture(_Tex0_e, uv).rgb;
#endif
      // No keyword: the first blow of a fight must not wait for another program.
      if (_FxRange > 0) {
        vec3 flash = mix(_FxColor.rgb, _FXOutLineColor.rgb, smoothstep(1 - 0.4 * _LineWidth, 1, edge));
        float share = clamp(_FxRange, 0, 1) * (_FxMode > 0.5 ? smoothstep(0.96 - _FxHardWidth, 1 - _FxHardWidth, edge) : 0.12 + 0.88 * edge * edge);
        // It brightens more than it covers, so that the body keeps its shape.
        seen = mix(seen, flash, 0.5 * share) + flash * share;
      }
#ifdef KW_ELEMENTACTIVE
      float cover = texture(_ElementTex, vec2(world.x + world.z, height) * _ElementTex_ST.xy + _ElementTex_ST.zw + _ElementParms.xy * _Time.y).r;
      seen = mix(seen, _ElementColor.rgb * (0.35 + 0.65 * brightness(seen) + edge), _ElementParms.z * clamp(cover + edge * edge, 0, 1));
#endif
#ifdef KW_RESONANCE_ON
      float lines = 0.5 + 0.5 * sin(height * 130 / max(_ResonanceScale, 0.1) - _ResonanceDynamicControl * 90), wave = smoothstep(0.12, 0, abs(height * 0.5 - _ResonanceDynamicControl));
      if (lines + edge + wave < _ResonanceClip)
        discard;
      seen = mix(_ResonanceColor.rgb * (0.25 + 0.6 * brightness(albedo) + 0.25 * lines), _ResonanceOutlineColor.rgb, clamp(edge * edge + wave, 0, 1));
#endif
      seen = mix(seen, _DarkShadow.rgb, _DarkShadow.a) + _FresnelColor.rgb * (_UseFresnel * _FresnelParms.y * smoothstep(1 - _FresnelParms.x, 1, edge));
#ifdef KW_DISSOLUTION_ON
      float left = leftAt(world);
      // Pieces are larger than what dissolves.
      float whole = grain(world * 11) - _BreakProgress * 1.1 + 0.05;
      if (min(left, whole) < 0)
        discard;
      seen = mix(_DissolutionColor01.rgb * 2, seen, clamp(left * 14, 0, 1));
      seen = mix(_BreakColor.rgb * 2, seen, _BreakProgress > 0 ? clamp(whole * 7, 0, 1) : 1);
#endif
      finishLit(seen, world);
      // Last: pictures choose their level by the neighbours of a pixel, which have to be there.
#ifdef KW_Creature_Clip_ON
      thin(_BottomClip.w > 0 ? _Clip * smoothstep(_BottomClip.w - _BottomClip.z, _BottomClip.w + _BottomClip.z, height) : _Clip);
#endif
#ifdef KW_GHOST_ON
      thin(1.1 - trail);
#endif
    }
  }
}
pass "Outline" tag "Outline" {
  state { cull Front  stencil ref=[_StencilRef] comp=[_OutlineCompFunc] }
  vertex {
    out vec3 world;
    out vec2 uv;
    out float height;
    void main() {
      uv = _Part > 0.5 && _UVOffset.x < 0.5 ? velt_UV1.xy : velt_UV0.xy;
      world = velt_ObjectToWorld(velt_Position);
      world.y += _RaiseHeight;
      height = world.y - velt_MatrixM[3].y;
      world += velt_ObjectToWorldNormal(velt_Normal) * lineWidth(world);
      gl_Position = velt_WorldToClip(world);
    }
  }
  fragment {
    in vec3 world;
    in vec2 uv;
    in float height;
    void main() {
#ifdef KW_Creature_Clip_ON
      if (height < _BottomClip.w)
        discard;
#endif
      finishLit(_OutLineColor.rgb + 0.12 * textureLod(_Tex0_di, uv, 3).rgb, world);
    }
  }
}
# Who is struck has a shining line round the dark one, where lines are fine.
pass "FXOutline" tag "FXOutline" {
  state { cull Front  stencil ref=[_StencilRef] comp=[_OutlineCompFunc] }
  vertex {
    out vec3 world;
    void main() {
      world = velt_ObjectToWorld(velt_Position);
      world.y += _RaiseHeight;
      world += velt_ObjectToWorldNormal(velt_Normal) * min(0.0035 * distance(world, _WorldSpaceCameraPos), 0.03);
      gl_Position = _FxRange > 0 ? velt_WorldToClip(world) : vec4(0, 0, 2, 1);
    }
  }
  fragment {
    in vec3 world;
    void main() { finishLit(_FXOutLineColor.rgb * clamp(_FxRange, 0, 1), world); }
  }
}
# How far away characters are, for the light along their edges.
pass "Distance" tag "CustomDepth" {
  vertex {
    out float far;
    void main() {
      vec3 world = velt_ObjectToWorld(velt_Position);
      world.y += _RaiseHeight;
      gl_Position = velt_WorldToClip(world);
      far = gl_Position.w;
    }
  }
  fragment {
    in float far;
    void main() { color = vec4(far); }
  }
}
pass "Rim" tag "Rim" {
  state { zwrite off  bias -1 -1  blend One One }
  vertex {
    out vec3 world, normal;
    out vec2 uv;
    void main() {
      world = velt_ObjectToWorld(velt_Position);
      world.y += _RaiseHeight;
      normal = velt_ObjectToWorldNormal(velt_Normal);
      uv = _Part > 0.5 && _UVOffset.x < 0.5 ? velt_UV1.xy : velt_UV0.xy;
      gl_Position = velt_WorldToClip(world);
    }
  }
  fragment {
    uniform sampler2D _CustomDepth;  // metres to the nearest character, 0 beside them
    uniform float _MobileRim;
    uniform vec4 _WeatherRimColor;
    // A light of its own along the edges that some weathers bring.
    uniform vec4 _RL_LightColor;
    uniform float _RL_Intensity, _RL_Threshold, _RL_BaseReflectFraction, _RL_Exponent, _RL_GroundAttenuation, _RL_ZenithAttenuation, _RL_BacklightAttenuation;
    in vec3 world, normal;
    in vec2 uv;
    void main() {
      // Who fades away has no distance, and no edges either.
      if (texelFetch(_CustomDepth, ivec2(gl_FragCoord.xy), 0).r == 0)
        discard;
      vec3 n = normalize(normal), seen = mat3(velt_MatrixV) * n;
      float far = distance(world, _WorldSpaceCameraPos), wide = clamp(9 * velt_MatrixP[1][1] / far, 1, 7);
      float beside = texelFetch(_CustomDepth, ivec2(gl_FragCoord.xy + normalize(seen.xy + 0.0001) * wide), 0).r;
      // Where the body itself goes on, or somebody stands close behind, there is no edge.
      float rim = _MobileRim * (beside == 0 ? 1 : smoothstep(0.25, 0.6, beside - far)) * smoothstep(0.35, 0.75, 1 - seen.z);
      vec3 light = _MainLightColor.rgb * (0.15 + 0.85 * smoothstep(-0.2, 0.6, dot(n, _MainLightPosition.xyz))) + skylightAt(n);
      float own = smoothstep(min(_RL_Threshold, 0.98), 1, mix(pow(1 - max(seen.z, 0), max(_RL_Exponent, 1)), 1, _RL_BaseReflectFraction));
      own *= _RL_Intensity * (1 - _RL_GroundAttenuation * max(-n.y, 0)) * (1 - _RL_ZenithAttenuation * max(n.y, 0)) * mix(1, max(dot(n, _MainLightPosition.xyz), 0), _RL_BacklightAttenuation);
      finishLit(vec3(0), world);
      vec3 tint = mix(vec3(1), _RimColor.rgb, _DarkShadow.a);
      color = vec4((_WeatherRimColor.rgb * light + _RL_LightColor.rgb * own) * textureLod(_Tex0_di, uv, 2).rgb * tint * (0.6 * rim * clamp(2 - far * 0.05, 0, 1)), 0);
    }
  }
}
pass "Shadow" tag "ShadowCaster" {
  state { colormask 0 }
  vertex { void main() { gl_Position = velt_WorldToClip(castFrom(velt_ObjectToWorld(velt_Position), velt_ObjectToWorldNormal(velt_Normal))); } }
  fragment { void main() { } }
}
pass "CustomShadow" tag "CustomShadowCaster" {
  state { cull Off  colormask 0 }
  vertex { void main() { gl_Position = velt_WorldToClip(velt_ObjectToWorld(velt_Position) - _ShadowMapCharacterCenter.xyz); } }
  fragment { void main() { } }
}
# What shades the face of the one who wears it.
pass "Strands" tag "ShadowOffset" {
  vertex {
    void main() {
#ifdef KW_Creature_Face
      gl_Position = vec4(0);
#else
      gl_Position = _Part > 0.5 ? vec4(0) : velt_ObjectToClip(velt_Position);
#endif
    }
  }
  fragment { void main() { color = vec4(1); } }
}
pass "Motion" tag "BaseMotionVector" {
  state { zwrite off  bias -1 -1 }
  vertex {
    out vec3 now, before;
    void main() { move(velt_ObjectToWorld(velt_Position), vec3(0, _RaiseHeight, 0), now, before); }
  }
  fragment { in vec3 now, before; layout(location = 1) out vec4 known; void main() { color = wayOf(now, before); known = vec4(isWayKnown); } }
}
# Lines go with whom they surround.
pass "OutlineMotion" tag "OutlineMotionVector" {
  state { cull Front  zwrite off  bias -1 -1 }
  vertex {
    out vec3 now, before;
    void main() {
      vec3 world = velt_ObjectToWorld(velt_Position), up = vec3(0, _RaiseHeight, 0);
      move(world, up + velt_ObjectToWorldNormal(velt_Normal) * lineWidth(world + up), now, before);
    }
  }
  fragment { in vec3 now, before; layout(location = 1) out vec4 known; void main() { color = wayOf(now, before); known = vec4(isWayKnown); } }
}
