# Fog that fills a box. It is drawn on the far walls, so that one can stand in it.
shader "Farshore/Scene/FogBox"  queue Transparent+50
properties { _MainTex texture2D gray  _MaskTex texture2D white  _MainColor color 1 1 1 1  _Density float 0.5 }
keywords { _ENABLE_DETAIL_NOISE | _ENABLE_MASK }
include "velt/core.glsl"
pass "Fog" tag "VolumeFog" {
  state { cull Front  ztest Always  zwrite off  blend SourceAlpha OneMinusSourceAlpha }
  vertex { out vec3 world; void main() { world = velt_ObjectToWorld(velt_Position); gl_Position = velt_WorldToClip(world); } }
  fragment {
    uniform sampler2D _CameraDepthTexture;
    uniform vec4 _BoundsCenter, _BoundsExtents, _BoundsBorder, _BoundsData, _RayMarchSettings, _WindDirection, _MainLightColor, velt_AmbientSky;
    uniform float _NoiseScale, _NoiseStrength, _NoiseSpeed, _MainColorStrength, _LightColorStrength, _Radius, _FogCrossStart, _FogCrossEnd;
    uniform vec4 _DetailData, _MaskSettings;  // strength, offset and scale of the details; where the mask lies, and its strength
    uniform float _DetailSpeed, View_StateFrameIndexMod8;
#ifdef KW_ENABLE_DETAIL_NOISE
    uniform sampler3D _DetailTex;
#endif
    in vec3 world;
    layout(location = 0) out vec4 color;

    float densityAt(vec3 p) {
      vec2 inside = _BoundsExtents.xz - abs(p.xz - _BoundsCenter.xz);
      vec2 soft = clamp(inside / _BoundsBorder.xz, 0, 1);
      float up = clamp((p.y - _BoundsData.y) / _BoundsData.z, 0, 1);
      float noise = texture(_MainTex, p.xz * _NoiseScale + _WindDirection.xz * (_Time.y * _NoiseSpeed)).r;
#ifdef KW_ENABLE_DETAIL_NOISE
      noise += _DetailData.x * (texture(_DetailTex, p * _DetailData.z + _WindDirection.xyz * (_Time.y * _DetailSpeed)).r + _DetailData.y);
#endif
#ifdef KW_ENABLE_MASK
      noise *= mix(1, texture(_MaskTex, (p.xz - _BoundsCenter.xz) * _MaskSettings.xy + 0.5).r, _MaskSettings.z);
#endif
      return max(soft.x * soft.y * (1 - up) * mix(1, 2 * noise, _NoiseStrength) * (_Radius > 0 ? clamp(1 - distance(p, _BoundsCenter.xyz) / _Radius, 0, 1) : 1), 0);
    }

    void main() {
      vec3 way = world - _WorldSpaceCameraPos;
      float end = length(way);
      way /= end;
      vec3 toWalls = (_BoundsCenter.xyz - _WorldSpaceCameraPos) / way, span = abs(_BoundsExtents.xyz / way);
      float begin = max(max(max(toWalls.x - span.x, toWalls.y - span.y), toWalls.z - span.z), 0);
      // What stands in the fog hides what is behind it.
      float depth = texelFetch(_CameraDepthTexture, ivec2(gl_FragCoord.xy), 0).r, ahead = -(velt_MatrixV * vec4(way, 0)).z;
      end = min(end, 1 / (depth * _ZBufferParams.z + _ZBufferParams.w) / max(ahead, 0.01));
      float steps = max(_RayMarchSettings.x, 1), step = max(end - begin, 0) / steps, sum = 0;
      float jitter = fract(52.9829 * fract(dot(gl_FragCoord.xy + 5.6 * View_StateFrameIndexMod8, vec2(0.06711, 0.00584)))) * _RayMarchSettings.z;
      for (int i = 0; i < int(steps); i++)
        sum += densityAt(_WorldSpaceCameraPos + way * (begin + (i + jitter) * step)) * step;
      vec3 light = _MainColor.rgb * _MainColorStrength * (velt_AmbientSky.rgb + _LightColorStrength * _MainLightColor.rgb);
      color = vec4(light, (1 - exp(-sum * _Density * 0.1)) * _MainColor.a * (1 - clamp((begin - _FogCrossStart) / max(_FogCrossEnd - _FogCrossStart, 1), 0, 1)));
    }
  }
}
