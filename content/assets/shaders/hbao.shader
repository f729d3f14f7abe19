# How much of the sky each place sees, by the depths around it.
shader "Farshore/PPS/HBAO"
properties { _BaseColor vector 0 0 0 1 }
include "velt/core.glsl"
pass "Occlusion" {
  state { cull Off  ztest Always  zwrite off }
  vertex {
    uniform vec4 _UVToView;
    out vec2 uv, ray;
    void main() { uv = velt_UV0.xy; ray = uv * _UVToView.xy + _UVToView.zw; gl_Position = vec4(velt_Position.xy, 0, 1); }
  }
  fragment {
    uniform sampler2D _CameraDepthTexture;
    uniform vec4 _UVToView, _AO_TexelSize;
    uniform float _Radius, _MaxRadiusPixels, _NegInvRadius2, _AngleBias, _AOmultiplier, _DitherIntensity, _MaxDistance, _DistanceFalloff;
    in vec2 uv, ray;
    layout(location = 0) out vec4 color;

    float distanceAt(vec2 at) { return 1 / (textureLod(_CameraDepthTexture, at, 0).r * _ZBufferParams.z + _ZBufferParams.w); }
    vec3 placeAt(vec2 at) { return vec3(at * _UVToView.xy + _UVToView.zw, 1) * distanceAt(at); }

    void main() {
      float far = distanceAt(uv);
      vec3 here = vec3(ray, 1) * far;
      // The nearer neighbour of two lies on the same surface.
      vec2 t = _AO_TexelSize.xy;
      vec3 right = placeAt(uv + vec2(t.x, 0)) - here, left = here - placeAt(uv - vec2(t.x, 0)), up = placeAt(uv + vec2(0, t.y)) - here, down = here - placeAt(uv - vec2(0, t.y));
      vec3 normal = normalize(cross(abs(up.z) < abs(down.z) ? up : down, abs(right.z) < abs(left.z) ? right : left));
      // Four neighbours look four ways; together they see all round.
      ivec2 cell = ivec2(gl_FragCoord.xy) & 1;
      float turn = (cell.x * 2 + (cell.x ^ cell.y)) * 0.3927 * _DitherIntensity;
      vec2 way = vec2(cos(turn), sin(turn)) * min(_Radius / far, _MaxRadiusPixels) * t * 0.5;
      float hidden = 0;
      for (int i = 0; i < 4; i++) {
        for (int j = 1; j <= 2; j++) {
          vec3 to = placeAt(uv + way * (j * 0.5 - 0.12 * (cell.x + cell.y))) - here;
          float square = dot(to, to);
          hidden += clamp(dot(normal, to) * inversesqrt(square + 1e-6) - _AngleBias - 0.06, 0, 1) * clamp(1 + square * _NegInvRadius2, 0, 1);
        }
        way = vec2(-way.y * t.x / t.y, way.x * t.y / t.x);
      }
      color = vec4(1 - clamp(hidden * 0.125 * _AOmultiplier, 0, 1) * clamp((_MaxDistance - far) / _DistanceFalloff, 0, 1));
    }
  }
}
pass "Composite" {
  state { cull Off  ztest Always  zwrite off  blend TargetColor Zero }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _HBAOTex;
    uniform vec4 _AO_TexelSize;
    uniform float _Intensity;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      // All four ways in which neighbours look count alike, wherever between them this place lies.
      vec4 t = vec4(_AO_TexelSize.xy, -_AO_TexelSize.xy) * 0.5;
      float light = 0.25 * (texture(_HBAOTex, uv + t.xy).r + texture(_HBAOTex, uv + t.zy).r + texture(_HBAOTex, uv + t.xw).r + texture(_HBAOTex, uv + t.zw).r);
      color = vec4(mix(_BaseColor.rgb, vec3(1), clamp(1 - (1 - light) * _Intensity, 0, 1)), 1);
    }
  }
}
