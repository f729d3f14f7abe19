# Plain texts: letters with an outline of their own, and emoji among them.
shader "Farshore/Text"  queue Transparent
properties {
  _MainTex   texture2D black   # distances to the outlines of the letters
  _EmojiTex  texture2D black
}
include "velt/core.glsl"
include "velt/ui.glsl"
pass "Text" tag "Unlit" {
  state { cull Off  ztest Always  zwrite off  blend SourceAlpha OneMinusSourceAlpha, One OneMinusSourceAlpha }
  vertex { void main() { velt_UiVertex(); } }
  fragment {
    layout(location = 0) out vec4 color;

    const float reach = 5;   // texels of distance that the letters are stored with

    void main() {
      // Emoji have their place in the other picture behind that of the letter that they stand for.
      if (velt_Uv0.w > 0) {
        color = texture(_EmojiTex, velt_Uv0.zw);
        color.a *= velt_Tint.a;
        return;
      }
      vec2 texel = 1 / vec2(textureSize(_MainTex, 0));
      vec2 dx = dFdx(velt_Uv0.xy) / texel, dy = dFdy(velt_Uv0.xy) / texel;
      float scale = inversesqrt(max(0.5 * (dot(dx, dx) + dot(dy, dy)), 1e-8));   // pixels for a texel
      float away = (texture(_MainTex, velt_Uv0.xy).r - 128.0 / 255.0) * 255.0 / 128.0 * reach;
      bool hasOutline = velt_Uv1.a > 0;
      float face = clamp((hasOutline ? away : away + velt_Uv0.z * reach) * scale + 0.5, 0, 1);
      color = vec4(velt_Tint.rgb, face);
      if (hasOutline) {
        float outline = clamp((away + velt_Uv0.z) * scale + 0.5, 0, 1) * velt_Uv1.a;
        float a = face + outline * (1 - face);
        color = vec4((velt_Tint.rgb * face + velt_ToLinear(velt_Uv1.rgb) * outline * (1 - face)) / max(a, 1e-5), a);
      }
      color.a *= velt_Tint.a;
    }
  }
}
