# The scene in black and white before a sky of a third colour.
shader "Farshore/PPS/Flicker"
properties {
  _WarpTex  texture2D gray
  _SkyTex   texture2D white
}
include "velt/core.glsl"
include "shaders/flicker.glsl"
pass "Picture" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex, _CameraDepthTexture;
    uniform vec4 _WhiteColor, _BlackColor, _PolarPrams0;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec2 at = uv;
      if (_GlobalParms.w > 0)
        at += (texture(_WarpTex, placed(uv, _Toggle.x, _PolarPrams0, _WarpTex_ST)).rg - 0.5) * _Toggle.z;
      vec3 scene = texture(_SourceTex, at).rgb;
      // As bright as the eye takes it.
      float light = sqrt(clamp(dot(scene, vec3(0.2126, 0.7152, 0.0722)), 0, 1));
      float white = smoothstep(_GlobalParms.x, _GlobalParms.x + max(_GlobalParms.y, 0.0001), light);
      color = texture(_CameraDepthTexture, at).r >= 1 ? vec4(scene, 1) : mix(_BlackColor, _WhiteColor, abs(white - _GlobalParms.z));
    }
  }
}
pass "Sky" {
  state { cull Off  zwrite off }
  vertex {
    void main() {
      vec4 clip = velt_MatrixP * vec4(mat3(velt_MatrixV) * (mat3(velt_MatrixM) * velt_Position), 1);
      gl_Position = clip.xyww;
    }
  }
  fragment {
    uniform vec4 _SkyColor, _PolarPrams1;
    layout(location = 0) out vec4 color;
    void main() {
      color = _SkyColor;
      if (_GlobalParms.w > 0)
        color *= texture(_SkyTex, placed(gl_FragCoord.xy / _ScreenParams.xy, _Toggle.y, _PolarPrams1, _SkyTex_ST));
    }
  }
}
