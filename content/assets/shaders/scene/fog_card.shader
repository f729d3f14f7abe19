# A card of drifting fog that ends softly before the ground and before the eye.
shader "Farshore/Scene/FogCard"  queue Transparent+60
properties { _MainTex texture2D gray  _MainColor color 1 1 1 1  _Opacity float 0.4  _ColorPower float 1  _XSize float 1  _YSize float 1  _Param_1X float 0  _Param_1Y float 0  _DepthFade float 40  _RO_VP float 25 }
include "velt/core.glsl"
pass "Fog" tag "Forward" {
  state { cull Off  zwrite off  blend SourceAlpha OneMinusSourceAlpha }
  vertex { out vec3 world; out vec2 uv; void main() { world = velt_ObjectToWorld(velt_Position); uv = velt_UV0.xy; gl_Position = velt_WorldToClip(world); } }
  fragment {
    uniform sampler2D _CameraDepthTexture;
    uniform vec4 _MainLightColor, velt_AmbientSky, _QuadPC_FogColor;
    in vec3 world;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      float k = texture(_MainTex, uv * vec2(_XSize, _YSize) * 0.2 + _Time.y * vec2(_Param_1X, _Param_1Y) * 0.02).r;
      vec2 edge = smoothstep(vec2(0), vec2(0.3), uv) * smoothstep(vec2(0), vec2(0.3), 1 - uv);
      float own = -(velt_MatrixV * vec4(world, 1)).z, depth = texelFetch(_CameraDepthTexture, ivec2(gl_FragCoord.xy), 0).r;
      float free = clamp((1 / (depth * _ZBufferParams.z + _ZBufferParams.w) - own) / max(_DepthFade * 0.1, 0.1), 0, 1) * clamp(own / max(_RO_VP, 0.1) - 0.1, 0, 1);
      color = vec4(_MainColor.rgb * _QuadPC_FogColor.rgb * (velt_AmbientSky.rgb + 0.5 * _MainLightColor.rgb), clamp(pow(k, _ColorPower) * _Opacity * edge.x * edge.y * free * 2, 0, 1));
    }
  }
}
