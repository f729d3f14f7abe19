# How much of the air before each place lies in the shade.
shader "Farshore/PPS/VolumetricShadow"
keywords { _MAIN_LIGHT_SHADOWS | _MAIN_LIGHT_SHADOWS_CASCADE }
include "velt/core.glsl"
include "shaders/light.glsl"
pass "Shade" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _CameraDepthTexture;
    uniform vec4 _VolumetricShadowParam1;  // how far to look, last map, light that is left, noise
    uniform vec4 _VolumetricShadowParam2;  // strength is the last
    uniform vec4 _VolumetricShadowParam3;  // metres of shade that count, shortest step
    in vec2 uv;
    void main() {
      vec4 place = velt_MatrixInvVP * vec4(vec3(uv, texture(_CameraDepthTexture, uv).r) * 2 - 1, 1);
      vec3 way = place.xyz / place.w - _WorldSpaceCameraPos;
      float far = length(way), reach = min(far, _VolumetricShadowParam1.x), next = max(reach / 20, _VolumetricShadowParam3.y), sum = 0;
      way /= far;
      float first = mix(0.5, fract(52.9829 * fract(dot(gl_FragCoord.xy, vec2(0.06711, 0.00584)))), min(_VolumetricShadowParam1.w, 1));
      for (float at = first * next; at < reach; at += next)
        sum += (1 - sunlightAt(_WorldSpaceCameraPos + way * at)) * next;
      // A faint light throws faint shade, and a low one would darken half of the sky.
      float light = min(max(max(_MainLightColor.r, _MainLightColor.g), _MainLightColor.b), 1) * smoothstep(0.1, 0.35, _MainLightPosition.y);
      color = vec4(min(sum / _VolumetricShadowParam3.x, 1) * (1 - _VolumetricShadowParam1.z) * _VolumetricShadowParam2.w * light);
    }
  }
}
