# Light that things throw on each other: the picture gets ever smaller, apart for what is near, farther and far, until a few texels tell what shines where.
shader "Farshore/PPS/SSGI"
keywords { _SSGI_FILTER | DOWN_SAMPLE_METHOD_1 | DOWN_SAMPLE_METHOD_2 | DOWN_SAMPLE_FULL_SEPARATE | SSGI_BOUNDARY_FADE | SSGI_QUALITY_HEIGH }
include "velt/core.glsl"
pass "DownSample" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform vec4 SSGIDownSampleInputParameter0, UVClampParam;
    uniform sampler2D _SSGIDownSampleInput0, _SSGIDownSampleInput1, _SSGIDownSampleInput2, _SceneColorTexture, _HZBTexture;
    uniform float SSGIThreshold;
    in vec2 uv;
    layout(location = 0) out vec4 near;
    layout(location = 1) out vec4 middle;
    layout(location = 2) out vec4 distant;

    vec4 around(sampler2D source, vec2 at) {
      vec2 t = SSGIDownSampleInputParameter0.zw * 0.5;
      return 0.25 * (textureLod(source, min(at + t, UVClampParam.xy), 0) + textureLod(source, min(at - t, UVClampParam.xy), 0)
        + textureLod(source, min(at + vec2(t.x, -t.y), UVClampParam.xy), 0) + textureLod(source, min(at + vec2(-t.x, t.y), UVClampParam.xy), 0));
    }

    void main() {
#if defined KW_SSGI_FILTER
      // Dark things throw nothing back, and the sky has its own light.
      vec3 c = min(textureLod(_SceneColorTexture, uv, 0).rgb, vec3(4));
      float bright = dot(c, vec3(0.3, 0.59, 0.11)), solid = step(textureLod(_HZBTexture, uv, 0).r, 0.99999);
      near = vec4(c * smoothstep(0, SSGIThreshold, bright), 1) * solid;
      middle = distant = vec4(0);
#elif defined KW_DOWN_SAMPLE_METHOD_1
      vec4 light = around(_SSGIDownSampleInput0, uv);
      float far = 1 / (textureLod(_HZBTexture, uv, 0).r * _ZBufferParams.z + _ZBufferParams.w);
#ifdef KW_DOWN_SAMPLE_FULL_SEPARATE
      vec2 ends = step(vec2(9, 36), vec2(far));
#else
      vec2 ends = smoothstep(vec2(6, 24), vec2(12, 48), vec2(far));
#endif
      near = light * (1 - ends.x);
      middle = light * (ends.x - ends.y);
      distant = light * ends.y;
#else
      near = around(_SSGIDownSampleInput0, uv);
      middle = around(_SSGIDownSampleInput1, uv);
      distant = around(_SSGIDownSampleInput2, uv);
#endif
    }
  }
}
pass "Ouput" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _GIEnvTextureMap, _GIEnvMiddleTextureMap, _GIEnvFarTextureMap, _SceneDepthTexture, _GBuffer2;
    uniform mat4 TranslatedWorldToView;
    uniform vec4 MainLightDirection;
    uniform float SSGIIntensity, SSGIMinValue;
    in vec2 uv;
    layout(location = 0) out vec4 color;

    void main() {
      vec4 facing = texelFetch(_GBuffer2, ivec2(gl_FragCoord.xy), 0);
      color = vec4(0);
      if (facing.a < 0.1)
        return;
      float far = 1 / (texelFetch(_SceneDepthTexture, ivec2(gl_FragCoord.xy), 0).r * _ZBufferParams.z + _ZBufferParams.w);
      vec3 normal = facing.xyz * 2 - 1;
      vec2 at = uv;
#ifdef KW_SSGI_QUALITY_HEIGH
      // Light comes from where a surface looks.
      at = clamp(uv + (mat3(TranslatedWorldToView) * normal).xy * 0.12, 0, 1);
#endif
      vec2 ends = smoothstep(vec2(6, 24), vec2(12, 48), vec2(far));
      vec4 light = textureLod(_GIEnvTextureMap, at, 0) * (1 - ends.x) + textureLod(_GIEnvMiddleTextureMap, at, 0) * (ends.x - ends.y) + textureLod(_GIEnvFarTextureMap, at, 0) * ends.y;
      // What the sun shines on already needs it least.
      float away = mix(SSGIMinValue, 1, 0.5 + 0.5 * dot(normal, MainLightDirection.xyz));
#ifdef KW_SSGI_BOUNDARY_FADE
      vec2 rim = smoothstep(vec2(0), vec2(0.08), uv) * smoothstep(vec2(0), vec2(0.08), 1 - uv);
      away *= mix(0.5, 1, rim.x * rim.y);
#endif
      // Its colour counts, not its brightness: or all shade would turn grey.
      light.rgb = max(light.rgb - 0.7 * min(light.r, min(light.g, light.b)), 0);
      color = vec4(light.rgb * (SSGIIntensity * away * clamp(1.5 - far * 0.006, 0, 1)), 1);
    }
  }
}
