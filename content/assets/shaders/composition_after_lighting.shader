# Colours of the shade, near and far, and light along edges that look towards the sun.
shader "Farshore/PPS/CompositionAfterLighting"
include "velt/core.glsl"
pass "Compose" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _CurrentTex, _CameraDepthTexture, _SSGIOutputTexture, _GBuffer1;
    uniform float _ENABLE_SSGI;
    uniform float _USE_RIMLIGHT, _USE_STAGE_SHADOW, _StageShadowThreshold, _StageShadowDistance;
    uniform vec4 _RimLightParameter, _RimLightParameter2, _RimColor, _StageShadowNearColor, _StageShadowFarColor, _ColorGradingStageParameter, _MainLightPosition, _MainLightColor;
    in vec2 uv;
    layout(location = 0) out vec4 color;

    float brightness(vec3 c) { return dot(c, vec3(0.2126, 0.7152, 0.0722)); }
    float nearnessAt(vec2 at) { return textureLod(_CameraDepthTexture, at, 0).r * _ZBufferParams.z + _ZBufferParams.w; }
    vec3 fromHsv(vec3 c) { return c.z * mix(vec3(1), clamp(abs(fract(c.x + vec3(1, 2. / 3, 1. / 3)) * 6 - 3) - 1, 0, 1), c.y); }
    // How much farther things lie beside this place than its surface would reach. What is narrow, like grass, has no edge.
    float edge(float near, vec2 way) {
      float behind = nearnessAt(uv - way), surface = clamp(2 * near - behind, near * 0.1, near);
      float isBroad = step(abs(1 / behind - 1 / near), _RimLightParameter.z);
      return clamp((1 / nearnessAt(uv + way) - 1 / surface - _RimLightParameter.z) * _RimLightParameter.w, 0, 1) * isBroad;
    }

    void main() {
      color = texture(_CurrentTex, uv);
      // Ice and snow in the sun would burn out.
      if (_ENABLE_SSGI > 0)
        color.rgb += texture(_GBuffer1, uv).rgb * texture(_SSGIOutputTexture, uv).rgb * (1 - smoothstep(0.4, 0.9, brightness(color.rgb)));
      float near = nearnessAt(uv), far = 1 / near, gray = brightness(color.rgb);
      if (far > _ProjectionParams.z * 0.99) return;
      if (_USE_STAGE_SHADOW > 0) {
        vec4 tint = mix(_StageShadowNearColor, _StageShadowFarColor, clamp(far / _StageShadowDistance, 0, 1));
        float shade = 1 - smoothstep(_StageShadowThreshold * 0.5, _StageShadowThreshold, gray);
        color.rgb = mix(color.rgb, gray * fromHsv(tint.xyz), shade * tint.w * _USE_STAGE_SHADOW);
      }
      // Nights keep their darks.
      vec3 rich = max(mix(vec3(gray), color.rgb, _ColorGradingStageParameter.x), 0), graded = max((rich - 0.18) * _ColorGradingStageParameter.y + 0.18, 0.92 * rich);
      color.rgb = mix(color.rgb, graded, clamp(far / _ColorGradingStageParameter.z, 0, 1));
      if (_USE_RIMLIGHT > 0) {
        vec2 sun = (mat3(velt_MatrixV) * _MainLightPosition.xyz).xy;
        vec2 way = sun / max(length(sun), 1e-4) * _RimLightParameter.x / _ScreenParams.xy;
        float lit = edge(near, way), rim = mix(max(lit, edge(near, -way)), lit, _RimLightParameter2.z);
        rim *= mix(1, 0.5 + 0.5 * edge(near, way * 0.5), _RimLightParameter2.y) * clamp(1 - 100 * far / _RimLightParameter.y, 0, 1);
        // What is dark takes some of the light itself, or nobody would see it by the moon; what is bright, such as fair hair, would turn white.
        color.rgb += (color.rgb + 0.5 * min(_MainLightColor.rgb, 0.12)) * _RimColor.rgb * (rim * _RimLightParameter2.x * clamp(1 - 1.6 * gray, 0, 1));
      }
    }
  }
}
