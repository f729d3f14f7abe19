# Makes what shiny things mirror out of pictures of their surroundings.
shader "Farshore/Environment/example_sh"
keywords { _ENABLE_LOWER_HEMISPHERE_COLOR }
include "velt/core.glsl"
include "shaders/cube.glsl"
pass "Blend" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform samplerCube _GenLCurCubemap, _GenLTarCubemap;
    uniform float _GenLCrossTime, _GenLFace;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() { vec3 d = wayThrough(_GenLFace, uv); color = mix(textureLod(_GenLCurCubemap, d, 0), textureLod(_GenLTarCubemap, d, 0), _GenLCrossTime); }
  }
}
pass "Blur" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform samplerCube _GenRCCubemap;
    uniform float _GenRCRoughness, _GenRCFace;
    uniform vec4 _LowerHemisphereColor;
    in vec2 uv;
    layout(location = 0) out vec4 color;

    vec3 seenAt(vec3 d, float lod) {
      vec3 c = textureLod(_GenRCCubemap, d, lod).rgb;
#ifdef KW_ENABLE_LOWER_HEMISPHERE_COLOR
      c = mix(c, _LowerHemisphereColor.rgb, _LowerHemisphereColor.a * smoothstep(0.02, -0.02, d.y));
#endif
      return c;
    }

    void main() {
      vec3 n = normalize(wayThrough(_GenRCFace, uv));
      if (_GenRCRoughness <= 0) {
        color = vec4(seenAt(n, 0), 1);
        return;
      }
      // Ways near the mirrored one, the wider the rougher the surface is.
      vec3 side = normalize(cross(abs(n.y) < 0.9 ? vec3(0, 1, 0) : vec3(1, 0, 0), n)), up = cross(n, side);
      float a = _GenRCRoughness * _GenRCRoughness, lod = log2(max(textureSize(_GenRCCubemap, 0).x * a * 0.25, 1)), weight = 0;
      vec3 sum = vec3(0);
      for (int i = 0; i < 64; i++) {
        float share = (i + 0.5) / 64, turn = i * 2.3999632, high = sqrt((1 - share) / (1 + (a * a - 1) * share)), wide = sqrt(1 - high * high);
        vec3 half1 = side * (cos(turn) * wide) + up * (sin(turn) * wide) + n * high, way = reflect(-n, half1);
        float w = max(dot(way, n), 0);
        sum += seenAt(way, lod) * w;
        weight += w;
      }
      color = vec4(sum / weight, 1);
    }
  }
}
pass "Brightness" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { void main() { gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2DArray _GenABCubemapArray;
    uniform float _GenABNumCaptureArrayMips, _GenABIndex;
    layout(location = 0) out vec4 color;
    void main() {
      vec3 sum = vec3(0);
      for (int i = 0; i < 6; i++)
        sum += textureLod(_GenABCubemapArray, vec3(0.5, 0.5, _GenABIndex * 6 + i), _GenABNumCaptureArrayMips - 1).rgb;
      color = vec4(dot(sum / 6, vec3(0.3, 0.59, 0.11)));
    }
  }
}
pass "Sky" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform samplerCube _DiffuseCubemap;
    uniform vec4 _SkyLightLowerHemisphereColor;
    uniform float _SelectedIndex;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec3 d = normalize(wayThrough(_SelectedIndex, uv));
      color = vec4(mix(textureLod(_DiffuseCubemap, d, 0).rgb, _SkyLightLowerHemisphereColor.rgb, _SkyLightLowerHemisphereColor.a * step(d.y, 0)), 1);
    }
  }
}
