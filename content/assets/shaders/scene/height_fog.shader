# Swathes of mist over low ground, round the eye. It is drawn on the inside of a ball that goes along with the camera.
shader "Farshore/Scene/HeightFog"  queue Transparent+45
properties {
  _MainTex   texture2D gray
  _MainColor color 1 1 1 1
  _Density   float 0.05   # a metre, at its height
  _Height    float 20     # metres; above, half of it is left after each
  _FallOff   float 2.5
  _Scale     float 90     # metres of the picture
  _Hours     vector 3 5 8 10  # from when to when it comes, and goes
}
include "velt/core.glsl"
pass "Fog" tag "VolumeFog" {
  state { cull Front  ztest Always  zwrite off  blend SourceAlpha OneMinusSourceAlpha }
  vertex { out vec3 world; void main() { world = velt_ObjectToWorld(velt_Position); gl_Position = velt_WorldToClip(world); } }
  fragment {
    uniform sampler2D _CameraDepthTexture;
    uniform vec4 _MainLightColor, velt_AmbientSky, _EnvTime;
    in vec3 world;
    layout(location = 0) out vec4 color;
    void main() {
      float share = smoothstep(_Hours.x, _Hours.y, _EnvTime.x) * (1 - smoothstep(_Hours.z, _Hours.w, _EnvTime.x));
      if (share <= 0)
        discard;
      vec3 way = world - _WorldSpaceCameraPos;
      float reach = length(way);
      way /= reach;
      float depth = texelFetch(_CameraDepthTexture, ivec2(gl_FragCoord.xy), 0).r, ahead = -(velt_MatrixV * vec4(way, 0)).z;
      float end = min(reach, 1 / (depth * _ZBufferParams.z + _ZBufferParams.w) / max(ahead, 0.01));
      // All that lies on the way, as it gets thinner with the height.
      float k = 0.693 / _FallOff, rise = k * way.y, here = exp(-k * max(_WorldSpaceCameraPos.y - _Height, -_FallOff));
      float sum = here * (abs(rise) > 1e-4 ? (1 - exp(-rise * end)) / rise : end);
      vec2 at = _WorldSpaceCameraPos.xz + way.xz * end;
      float swathe = 0.35 + 2.6 * texture(_MainTex, at / _Scale + _Time.y * vec2(0.011, 0.006)).r * texture(_MainTex, at / (2.7 * _Scale) - _Time.y * 0.004).r;
      // Where nothing solid ends the way, the swathes would stand upright on the ball like a curtain.
      swathe = mix(swathe, 0.5, smoothstep(0.35, 0.95, end / reach));
      color = vec4(_MainColor.rgb * (velt_AmbientSky.rgb + 0.5 * _MainLightColor.rgb), share * _MainColor.a * (1 - exp(-_Density * swathe * sum)));
    }
  }
}
