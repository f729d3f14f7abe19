# Haze of the distance, mist of the valleys, and the glow of the sun in both.
shader "Farshore/PPS/Fog"
include "velt/core.glsl"
pass "Fog" {
  state { cull Off  ztest Always  zwrite off  blend One OneMinusSourceAlpha }
  vertex {
    uniform mat4 F_MATRIX_FRUSTUN_CORNERS;  // rows: ways to the far corners, bottom left and right, top left and right
    out vec2 uv;
    out vec3 ray;
    void main() {
      uv = velt_UV0.xy;
      mat4 corners = transpose(F_MATRIX_FRUSTUN_CORNERS);
      ray = corners[0].xyz + uv.x * (corners[1] - corners[0]).xyz + uv.y * (corners[2] - corners[0]).xyz;
      gl_Position = vec4(velt_Position.xy, 0, 1);
    }
  }
  fragment {
    uniform sampler2D _CameraDepthTexture, _VirtualFogMask;
    uniform vec4 _ExponentialFogParameters;    // density and falloff at the eye, highest observer, start
    uniform vec4 _ExponentialFogParameters2;   // the second layer's density and falloff
    uniform vec4 _ExponentialFogParameters3;   // the last is where it ends, 0 for nowhere
    uniform vec4 _ExponentialFogColorParameter, _InscatteringLightDirection, _DirectionalInscatteringColor;
    uniform vec4 _DistanceFogParameters;       // start, range, density, gradient
    uniform vec4 _DistanceFogParameters2;      // how much thinner it is at the upper edge of the picture
    uniform vec4 _DistanceFogColorParameters, _SkyboxFogExtParameters;
    uniform float _EnableRain;
    in vec2 uv;
    in vec3 ray;
    layout(location = 0) out vec4 color;

    // Of a layer on the way through it: denser below, thinner above.
    float meanOf(float density, float falloff, float rise) {
      float x = falloff * rise;
      return density * (abs(x) > 0.01 ? (1 - exp2(-clamp(x, -60, 60))) / x : 0.6931 - 0.2402 * x);
    }

    void main() {
      float depth = texture(_CameraDepthTexture, uv).r;
      vec3 way = ray * (1 / (depth * _ZBufferParams.z + _ZBufferParams.w) * _ProjectionParams.w);
      float far = length(way), dry = 1 - _EnableRain;
      float haze = _DistanceFogParameters.z * (1 - exp(-_DistanceFogParameters.w * (1 + 2.5 * _EnableRain) * max(far - _DistanceFogParameters.x * dry, 0) / max(_DistanceFogParameters.y, 1)));
      float layers = meanOf(_ExponentialFogParameters.x, _ExponentialFogParameters.y, way.y) + meanOf(_ExponentialFogParameters2.x, _ExponentialFogParameters2.y, way.y);
      haze *= 1 - _DistanceFogParameters2.x * smoothstep(0.5, 1, uv.y);
      float mist = min(1 - exp2(-layers * max(far - _ExponentialFogParameters.w, 0)), 1 - _ExponentialFogColorParameter.a);
      mist *= _ExponentialFogParameters3.w > 0 ? 1 - smoothstep(0.8, 1, far / _ExponentialFogParameters3.w) : 1;
      // The sky has its haze already, but for a share of the mist near the horizon.
      float isSky = step(1, depth);
      haze *= 1 - isSky;
      mist *= mix(1, _SkyboxFogExtParameters.x, isSky);
      float sun = dry * pow(max(dot(way / far, _InscatteringLightDirection.xyz), 0), _DirectionalInscatteringColor.a) * clamp((far - _InscatteringLightDirection.w) / 200, 0, 1);
      vec3 gray = mix(vec3(1), vec3(0.85), _EnableRain), hazeColor = _DistanceFogColorParameters.rgb;
      hazeColor = mix(hazeColor, vec3(dot(hazeColor, vec3(0.3, 0.5, 0.2))), 0.7 * _EnableRain) * gray;
      vec3 glow = sun * _DirectionalInscatteringColor.rgb;
      float there = texture(_VirtualFogMask, uv).r;
      haze *= there;
      mist *= there;
      color = vec4((hazeColor + glow) * haze * (1 - mist) + (_ExponentialFogColorParameter.rgb + glow) * mist, 1 - (1 - haze) * (1 - mist));
    }
  }
}
