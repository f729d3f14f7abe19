# All that floats over heads in the world, in one go.
shader "Farshore/Hud"
properties {
  _Tex0 texture2D white  # sprites of all languages
  _Tex1 texture2D white  # letters
  _Tex2 texture2D white  # sprites of this language
  _ReverseY float 1
}
include "velt/core.glsl"
pass "Hud" {
  state { cull Off  ztest Always  zwrite off  blend SourceAlpha OneMinusSourceAlpha, One OneMinusSourceAlpha }
  vertex {
    struct Quad { vec2 corners[4]; vec2 uvs[4]; uint colors[4]; vec2 offset; float exposure; uint source; };
    struct Place { vec3 position; float alpha; vec2 move; float scale; float exposure; };
    layout(std430) readonly buffer _HudQuads { Quad quads[]; };
    layout(std430) readonly buffer _HudPlaces { Place places[]; };
    uniform vec4 _HudView;  // width and height of one unit on the screen, size of all but numbers
    const int corners[6] = int[](0, 1, 2, 2, 3, 0);
    out vec2 uv;
    out vec4 tint;
    flat out uint isOfLanguage;
    void main() {
      int at = gl_VertexID / 6, corner = corners[gl_VertexID % 6];
      uint source = quads[at].source;
      Place place = places[source >> 8];
      vec2 units = (quads[at].corners[corner] + quads[at].offset + place.move) * place.scale * ((source & 2u) != 0u ? 1 : _HudView.z);
      vec4 anchor = velt_WorldToClip(place.position);
      gl_Position = vec4(anchor.xy + units * vec2(1, _ReverseY) * _HudView.xy * anchor.w, 0, anchor.w);
      uv = quads[at].uvs[corner];
      vec4 color = unpackUnorm4x8(quads[at].colors[corner]);
      tint = vec4(velt_ToLinear(color.rgb) * (1 + quads[at].exposure + place.exposure), color.a * place.alpha);
      isOfLanguage = source & 1u;
    }
  }
  fragment {
    in vec2 uv;
    in vec4 tint;
    flat in uint isOfLanguage;
    layout(location = 0) out vec4 color;
    void main() {
      // Letters lie beyond 1.
      vec4 letter = vec4(1, 1, 1, texture(_Tex1, uv - 1).a);
      vec4 sprite = isOfLanguage != 0u ? texture(_Tex2, uv) : texture(_Tex0, uv);
      color = (uv.x >= 1 && uv.y >= 1 ? letter : sprite) * tint;
    }
  }
}
