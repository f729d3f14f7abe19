# Pictures that fade out along a pattern, lose their colour or shine.
shader "Farshore/UI/Picture"  queue Transparent
properties {
  _MainTex  texture2D white
  _AlphaTex texture2D white  # the pattern: what is dark in it goes last
}
include "velt/core.glsl"
include "velt/ui.glsl"
pass "UI" tag "Unlit" {
  state { cull Off  ztest Always  zwrite off  blend SourceAlpha OneMinusSourceAlpha, One OneMinusSourceAlpha }
  vertex   { void main() { velt_UiVertex(); } }
  fragment {
    layout(location = 0) out vec4 color;
    const float Edge = 0.12, Turn = 6.2831853;
    void main() {
      // Where in the pattern; round the middle for polar ones.
      vec2 at = velt_Uv0.xy, aside = at - 0.5;
      if (velt_Uv2.y > 0.5)
        at = vec2(atan(aside.y * velt_Uv2.w, aside.x) / Turn + 0.5, 2 * length(aside));
      float pattern = texture(_AlphaTex, at * velt_Uv0.zw + velt_Uv1.zw).r, shown = velt_Uv2.z * (1 + Edge) - pattern;
      color = texture(_MainTex, velt_Uv0.xy) * velt_Tint;
      color.rgb = max(mix(vec3(dot(color.rgb, vec3(0.2126, 0.7152, 0.0722))), color.rgb, 1 + velt_Uv1.x) * (1 + velt_Uv1.y), 0);
      // It glows where it goes.
      color.rgb *= 1 + 2 * velt_Uv2.x * (1 - smoothstep(0, 2 * Edge, shown));
      color.a *= smoothstep(0, Edge, shown);
    }
  }
}
