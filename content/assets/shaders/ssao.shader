# How much of the sky each place sees. Near things count as they are drawn, far ones by the coarser depths of the picture.
shader "Farshore/PPS/SSAO"
include "velt/core.glsl"
pass "Setup" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { void main() { gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _CameraDepthTexture, _GBuffer2;
    uniform mat4 _SSAOtWorldToViewMatrix;
    layout(location = 0) out vec4 color;

    void main() {
      ivec2 at = ivec2(gl_FragCoord.xy);
      vec4 facing = texelFetch(_GBuffer2, at, 0);
      // What has its light already is left as it is.
      vec3 normal = facing.a < 0.1 ? vec3(0) : mat3(_SSAOtWorldToViewMatrix) * (facing.xyz * 2 - 1);
      color = vec4(normal, 1 / (texelFetch(_CameraDepthTexture, at, 0).r * _ZBufferParams.z + _ZBufferParams.w));
    }
  }
}
pass "Occlusion" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SSAOSetupTexture, _HZBTexture, _RandomNormalTexture;
    // 0: power, bias, -, intensity; 1: pictures of chance across and down, radius, width by height; 2: -, least share of the screen, 1 for a radius in metres, weight of far steps
    // 3: offset of chance, share that stays, slope of the view; 4: fade's scale and offset, coarseness of far steps, where it ends
    uniform vec4 _ScreenSpaceAOParams[5];
    uniform float _VolumeDitherIntensity, _VolumeDitherCross;
    in vec2 uv;
    layout(location = 0) out vec4 color;

    vec3 placeAt(vec2 at, float far) { return vec3((at * 2 - 1) * vec2(_ScreenSpaceAOParams[1].w, 1) / velt_MatrixP[1][1], 1) * far; }

    void main() {
      vec4 here = texelFetch(_SSAOSetupTexture, ivec2(gl_FragCoord.xy), 0);
      color = vec4(1);
      float left = clamp(1 - (here.w * 100 * _ScreenSpaceAOParams[4].x + _ScreenSpaceAOParams[4].y), 0, 1);
      if (left == 0 || dot(here.xyz, here.xyz) < 0.5)
        return;
      vec3 place = placeAt(uv, here.w), normal = normalize(here.xyz);
      float reach = _ScreenSpaceAOParams[1].z * mix(here.w, 0.04, _ScreenSpaceAOParams[2].z);   // metres
      float across = max(reach * 0.5 * velt_MatrixP[1][1] / here.w, _ScreenSpaceAOParams[2].y);   // share of the picture's height
      vec2 chance = texture(_RandomNormalTexture, uv * _ScreenSpaceAOParams[1].xy + _ScreenSpaceAOParams[3].xy).rg * 2 - 1;
      vec2 way = mix(vec2(0.7, 0.7), chance, min(_VolumeDitherIntensity, 1)) * across;
      float turn = 0.7854 * 2 * _VolumeDitherCross, hidden = 0;
      for (int ring = 0; ring < 2; ring++) {
        for (int i = 0; i < 4; i++) {
          vec2 at = uv + way * (ring == 0 ? 0.3 : 1) * vec2(1 / _ScreenSpaceAOParams[1].w, 1);
          float far = ring == 0 ? textureLod(_SSAOSetupTexture, at, 0).w
            : 1 / (textureLod(_HZBTexture, at, floor(_ScreenSpaceAOParams[4].z * log2(1 + across * 256))).r * _ZBufferParams.z + _ZBufferParams.w);
          vec3 to = placeAt(at, far) - place;
          float square = dot(to, to);
          hidden += max(dot(normal, to) * inversesqrt(square + 1e-5) - _ScreenSpaceAOParams[0].y - 0.1, 0) * clamp(1 - square / (reach * reach), 0, 1) * (ring == 0 ? 1 : _ScreenSpaceAOParams[2].w);
          way = vec2(-way.y, way.x);
        }
        way = mat2(cos(turn), sin(turn), -sin(turn), cos(turn)) * way;
      }
      color = vec4(mix(1, pow(max(1 - hidden * 0.5, 0), _ScreenSpaceAOParams[0].x), _ScreenSpaceAOParams[0].w * left));
    }
  }
}
pass "Composition" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _ScreenSpaceAO, _SSAOSetupTexture, _GBuffer0, _GBuffer1;
    uniform vec4 _InputViewInverse, _InputViewMinMax, velt_AmbientSky, _SSAOColor;
    uniform vec4 _CompositionParams;   // centimetres at which it gets stronger, over how many, strength before and behind
    uniform float _ThresholdInverse, _SSAOMultiLightAttenuation;
    in vec2 uv;
    layout(location = 0) out vec4 color;

    void main() {
      float far = textureLod(_SSAOSetupTexture, uv, 0).w, sum = 0, weight = 0.0001;
      // Four looks between the texels take in the whole pattern of chance. What lies at another distance doesn't count.
      for (int i = 0; i < 4; i++) {
        vec2 at = clamp(uv + (vec2(i & 1, i >> 1) * 2 - 1.5) * _InputViewInverse.xy, _InputViewMinMax.xy, _InputViewMinMax.zw);
        float share = max(1 - abs(textureLod(_SSAOSetupTexture, at, 0).w - far) / (far * 10 * _ThresholdInverse), 0.001);
        sum += textureLod(_ScreenSpaceAO, at, 0).r * share;
        weight += share;
      }
      float open = sum / weight;
      open = mix(1, open, mix(_CompositionParams.z, _CompositionParams.w, clamp((far * 100 - _CompositionParams.x) / max(_CompositionParams.y, 1), 0, 1)));
      if (_SSAOMultiLightAttenuation > 0) {
        // Lamps shine into corners that the sky doesn't reach.
        vec3 light = texelFetch(_GBuffer0, ivec2(gl_FragCoord.xy), 0).rgb / (texelFetch(_GBuffer1, ivec2(gl_FragCoord.xy), 0).rgb + 0.01);
        open = mix(open, 1, clamp((dot(light - velt_AmbientSky.rgb, vec3(0.3, 0.59, 0.11))) * _SSAOMultiLightAttenuation, 0, 1));
      }
      color = vec4(mix(dot(_SSAOColor.rgb, vec3(0.3, 0.59, 0.11)), 1, open));
    }
  }
}
