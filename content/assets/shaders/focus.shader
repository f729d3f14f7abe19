# Blurs what is out of focus, and shows photos in other colours.
shader "Farshore/PPS/BlitExt"
keywords { DOFBLUR_ON | _USE_LUT }
include "velt/core.glsl"
pass "Soften" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex;
    uniform float _DofBlurOffset;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec2 t = (0.5 + _DofBlurOffset * 0.5) / vec2(textureSize(_SourceTex, 0));
      color = 0.25 * (texture(_SourceTex, uv - t) + texture(_SourceTex, uv + t) + texture(_SourceTex, uv + vec2(t.x, -t.y)) + texture(_SourceTex, uv + vec2(-t.x, t.y)));
    }
  }
}
pass "Combine" {
  state { cull Off  ztest Always  zwrite off  blend SourceAlpha OneMinusSourceAlpha }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _DofDownTexture, _CameraDepthTexture;
    uniform vec4 _DOF_Params, _AreaBlurPos;  // focus, how much round it is sharp
    uniform float _DofIntensity;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      float depth = texture(_CameraDepthTexture, uv).r;
#ifdef KW_DOFBLUR_ON
      float far = 1 / (depth * _ZBufferParams.z + _ZBufferParams.w), sharp = _DOF_Params.x * (0.2 + _DOF_Params.y);
      float blurred = clamp((abs(far - _DOF_Params.x) - sharp * 0.5) / max(sharp, 0.1), 0, 1);
#else
      vec4 world = velt_MatrixInvVP * vec4(vec3(uv, depth) * 2 - 1, 1);
      float blurred = clamp(distance(world.xyz / world.w, _AreaBlurPos.xyz) / max(_DOF_Params.y * 20, 0.1) - 1, 0, 1);
#endif
      color = vec4(texture(_DofDownTexture, uv).rgb, clamp(blurred * _DofIntensity, 0, 1));
    }
  }
}
pass "Recolour" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex;
    uniform sampler3D _PhotoLutTexture;
    uniform vec4 _Params_01;  // factors for light, contrast and saturation
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec3 c = max((texture(_SourceTex, uv).rgb * _Params_01.x - 0.4135884) * _Params_01.y + 0.4135884, 0);
      c = max(mix(vec3(dot(c, vec3(0.2126729, 0.7151522, 0.072175))), c, _Params_01.z), 0);
#ifdef KW_USE_LUT
      // Tables take and give colours as on a screen.
      float size = textureSize(_PhotoLutTexture, 0).x;
      c = texture(_PhotoLutTexture, sqrt(clamp(c, 0, 1)) * ((size - 1) / size) + 0.5 / size).rgb;
      c *= c;
#endif
      color = vec4(c, 1);
    }
  }
}
