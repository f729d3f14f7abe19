# A screen that shines by itself: one picture turns into the next, column by column.
shader "Farshore/Environment/LCD"
properties {
  _BaseMap    texture2D black
  _Billboard2 texture2D black
  _Switch01   float 0
  _EnableCustomTime float 0   # 1 for photos, 0 for the pictures of its own, which take turns
  _Brightness float 0.9
}
keywords { _GBUFFER }
include "velt/core.glsl"
include "shaders/light.glsl"
pass "Screen" tag "Forward" {
  vertex {
    out vec3 world;
    out vec2 uv;
    void main() {
      world = velt_ObjectToWorld(velt_Position);
      uv = velt_UV0.xy;
      gl_Position = velt_WorldToClip(world);
    }
  }
  fragment {
    in vec3 world;
    in vec2 uv;
    void main() {
      float turn = _EnableCustomTime > 0.5 ? _Switch01 : smoothstep(0, 1, 6 * (abs(fract(_Time.y / 24) * 2 - 1) - 0.5) + 0.5);
      float column = floor(uv.x * 48) / 48, next = smoothstep(column * 0.6, column * 0.6 + 0.4, turn);
      vec3 picture = mix(texture(_BaseMap, uv).rgb, texture(_Billboard2, uv).rgb, next);
      // Lines of the screen, which far away would only flicker.
      vec2 at = uv * vec2(480, 270), wide = fwidth(at);
      float lines = mix(1, 0.75 + 0.25 * abs(sin(at.y * 3.14159)), clamp(1 - max(wide.x, wide.y), 0, 1));
      vec2 rim = min(uv, 1 - uv);
      picture *= lines * smoothstep(0, 0.01, min(rim.x * 1.7, rim.y));
      finishLit(picture * _Brightness, world);
    }
  }
}
