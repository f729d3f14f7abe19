# What wet and smooth things mirror, as far as it is in the picture.
shader "Farshore/PPS/SSR"
keywords { _SSR_QUALITY_LOW }
include "velt/core.glsl"
pass "Trace" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex, _SceneNormalTex, _SceneDepthTex, _CameraColorTransparentScene;  // the last is the frame before, with fires, sparks and water
    uniform mat4 F_MATRIX_I_VP, View_TranslatedWorldToClip, SSR_MATRIX_PRE_VP;
    uniform float View_StateFrameIndexMod8, _EnableRain;
    in vec2 uv;
    layout(location = 0) out vec4 color;

    float distanceAt(vec2 at) { return 1 / (textureLod(_SceneDepthTex, at, 0).r * _ZBufferParams.z + _ZBufferParams.w); }

    void main() {
      color = vec4(0);
      vec4 facing = textureLod(_SceneNormalTex, uv, 0);
      float depth = textureLod(_SceneDepthTex, uv, 0).r;
      if (facing.a < 0.1 || depth >= 1)
        return;
      vec4 place = F_MATRIX_I_VP * vec4(vec3(uv, depth) * 2 - 1, 1);
      vec3 from = place.xyz / place.w, n = normalize(facing.xyz * 2 - 1), view = normalize(from - _WorldSpaceCameraPos);
      // Drops make rings on what is wet.
      n = normalize(n + 0.02 * _EnableRain * vec3(sin(from.x * 9 + _Time.y * 5), 0, cos(from.z * 11 - _Time.y * 6)));
      vec3 way = reflect(view, n);
#ifdef KW_SSR_QUALITY_LOW
      const int steps = 16;
#else
      const int steps = 40;
#endif
      float noise = fract(52.9829 * fract(dot(gl_FragCoord.xy + 5.6 * View_StateFrameIndexMod8, vec2(0.06711, 0.00584)))), last = 0;
      for (int i = 0; i < steps; i++) {
        float share = (i + noise) / steps, next = 0.15 + 60 * share * share;
        vec4 seen = View_TranslatedWorldToClip * vec4(from + way * next, 1);
        vec2 at = seen.xy / seen.w * 0.5 + 0.5;
        if (seen.w <= 0 || any(lessThan(at, vec2(0))) || any(greaterThan(at, vec2(1))))
          return;
        if (seen.w > distanceAt(at)) {
          // Where exactly between this step and the last one.
          float near = last, far = next;
          for (int k = 0; k < 5; k++) {
            float middle = (near + far) * 0.5;
            seen = View_TranslatedWorldToClip * vec4(from + way * middle, 1);
            at = seen.xy / seen.w * 0.5 + 0.5;
            if (seen.w > distanceAt(at)) far = middle; else near = middle;
          }
          // What the way passes far behind is not met.
          if (seen.w - distanceAt(at) > 0.3 + 0.06 * next) {
            last = next;
            continue;
          }
          vec2 edge = smoothstep(vec2(0), vec2(0.12), at) * smoothstep(vec2(0), vec2(0.12), 1 - at);
          vec4 was = SSR_MATRIX_PRE_VP * vec4(from + way * (near + far) * 0.5, 1);
          vec2 before = was.xy / was.w * 0.5 + 0.5;
          bool isKept = textureSize(_CameraColorTransparentScene, 0).x > 1 && was.w > 0 && all(equal(before, clamp(before, 0, 1)));
          color = vec4((isKept ? textureLod(_CameraColorTransparentScene, before, 0) : textureLod(_SourceTex, at, 0)).rgb, edge.x * edge.y * (1 - share));
          return;
        }
        last = next;
      }
    }
  }
}
pass "Surfaces" {
  state { cull Off  ztest Always }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _CameraDepthTexture, _GBuffer2;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() { color = textureLod(_GBuffer2, uv, 0); gl_FragDepth = textureLod(_CameraDepthTexture, uv, 0).r; }
  }
}
pass "WetGround" {
  state { cull Off  ztest Always  zwrite off  blend SourceAlpha OneMinusSourceAlpha }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _ScreenSpaceReflect, _SceneNormalTex, _SceneDepthTex;
    uniform mat4 F_MATRIX_I_VP;
    uniform vec4 SSRParams, _MatSSRParams;
    uniform float _EnableRain, _GlobalSpecularOffset;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec4 place = F_MATRIX_I_VP * vec4(vec3(uv, textureLod(_SceneDepthTex, uv, 0).r) * 2 - 1, 1), seen = textureLod(_ScreenSpaceReflect, uv, 0);
      vec3 n = textureLod(_SceneNormalTex, uv, 0).xyz * 2 - 1, view = normalize(_WorldSpaceCameraPos - place.xyz / place.w);
      float flat1 = 1 - max(dot(n, view), 0), mirrored = 0.06 + _GlobalSpecularOffset + 0.94 * flat1 * flat1 * flat1;
      color = vec4(seen.rgb, min(SSRParams.x * _MatSSRParams.x * _EnableRain * smoothstep(0.75, 0.95, n.y) * mirrored * seen.a, 1));
    }
  }
}
