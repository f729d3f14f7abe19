shader "Velt/SdfText"  queue Transparent
properties {
  _MainTex          texture2D black
  _OutlineWidth     float 0             # in texels of the glyph, up to 4
  _OutlineColor     color 0 0 0 1
  _UnderlayOffset   vector 0 0 0 0      # right and up, in texels of the glyph
  _UnderlayColor    color 0 0 0 0
  _UnderlaySoftness float 0             # in texels of the glyph
}
include "velt/core.glsl"
include "velt/ui.glsl"
pass "Text" tag "Unlit" {
  state { cull Off  ztest Always  zwrite off  blend SourceAlpha OneMinusSourceAlpha, One OneMinusSourceAlpha }
  vertex { void main() { velt_UiVertex(); } }
  fragment {
    layout(location = 0) out vec4 color;

    const float reach = 5;   // texels of distance that the glyphs are stored with

    // Distance to the outline in texels, positive inside.
    float distanceAt(vec2 uv) { return (texture(_MainTex, uv).r - 128.0 / 255.0) * 255.0 / 128.0 * reach; }

    vec4 over(vec4 top, vec4 below) {
      float a = top.a + below.a * (1 - top.a);
      return vec4((top.rgb * top.a + below.rgb * below.a * (1 - top.a)) / max(a, 1e-5), a);
    }

    void main() {
      vec2 texel = 1 / vec2(textureSize(_MainTex, 0));
      vec2 dx = dFdx(velt_Uv0.xy) / texel, dy = dFdy(velt_Uv0.xy) / texel;
      float scale = inversesqrt(max(0.5 * (dot(dx, dx) + dot(dy, dy)), 1e-8));   // pixels for a texel
      float bold = velt_Uv0.z * reach;

      float face = distanceAt(velt_Uv0.xy) + bold;
      color = vec4(velt_Tint.rgb, clamp(face * scale + 0.5, 0, 1));
      if (_OutlineWidth > 0) {
        float outline = clamp((face + _OutlineWidth) * scale + 0.5, 0, 1);
        color = over(color, vec4(_OutlineColor.rgb, outline * _OutlineColor.a));
      }
      if (_UnderlayColor.a > 0) {
        float shade = distanceAt(velt_Uv0.xy - _UnderlayOffset.xy * texel) + bold + _OutlineWidth;
        float soft = max(_UnderlaySoftness, 0.5 / scale);
        color = over(color, vec4(_UnderlayColor.rgb, smoothstep(-soft, soft, shade) * _UnderlayColor.a));
      }
      color.a *= velt_Tint.a;
    }
  }
}
