# Makes a picture larger: the sixteen pixels round a place count by their distance, along edges more than across them.
shader "Farshore/PPS/GAUSS_F"
keywords { _GAUSSF_Float | _GAUSSF_Mask | _GAUSSF_Merge_Sharpening }
include "velt/core.glsl"
pass "Enlarge" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { void main() { gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex;
    uniform vec4 _con0, _con1, _con2, _con3;
    uniform float _Sharpening, _EdgeSensitivity;
    layout(location = 0) out vec4 color;

    // Of each square of four, as they are gathered.
    const vec2 corners[4] = vec2[](vec2(0, 1), vec2(1, 1), vec2(1, 0), vec2(0, 0)), squares[4] = vec2[](vec2(0, -2), vec2(-1, 0), vec2(1, 0), vec2(0, 2));

    void main() {
      vec2 place = floor(gl_FragCoord.xy) * _con0.xy + _con0.zw, at = floor(place), part = place - at, first = at * _con1.xy + _con1.zw;
      vec2 where[4] = vec2[](first, first + _con2.xy, first + _con2.zw, first + _con3.xy);
      vec4 r[4], g[4], b[4];
      for (int i = 0; i < 4; i++) {
        r[i] = textureGather(_SourceTex, where[i], 0);
        g[i] = textureGather(_SourceTex, where[i], 1);
        b[i] = textureGather(_SourceTex, where[i], 2);
      }
      vec3 nw = vec3(r[1].y, g[1].y, b[1].y), ne = vec3(r[2].x, g[2].x, b[2].x), sw = vec3(r[1].z, g[1].z, b[1].z), se = vec3(r[2].w, g[2].w, b[2].w);
      vec3 plain = mix(mix(sw, se, part.x), mix(nw, ne, part.x), part.y);
      vec2 slope = vec2(ne.g + se.g - nw.g - sw.g, nw.g + ne.g - sw.g - se.g);
      float steep = length(slope), edge = clamp(steep * _EdgeSensitivity, 0, 1);
#ifdef KW_GAUSSF_Mask
      if (edge < 0.1) {
        color = vec4(plain, 1);
        return;
      }
#endif
      vec2 across = steep > 0.0001 ? slope / steep : vec2(1, 0);
      vec4 sum = vec4(0);
      for (int i = 0; i < 4; i++)
        for (int j = 0; j < 4; j++) {
          vec2 off = squares[i] + corners[j] - part;
          float over = dot(off, across), away = mix(1, 0.65, edge) * dot(off, off) + mix(0, 0.6, edge) * over * over, near = max(1 - 0.25 * away, 0);
          // What is farther than a pixel counts against the middle, which keeps it crisp.
          sum += vec4(r[i][j], g[i][j], b[i][j], 1) * near * near * near * (1 - 0.9 * away);
        }
      vec3 c = sum.rgb / sum.a;
#ifdef KW_GAUSSF_Merge_Sharpening
      c += (plain - 0.25 * (nw + ne + sw + se)) * _Sharpening;
#endif
#ifdef KW_GAUSSF_Float
      c = clamp(c, min(min(nw, ne), min(sw, se)), max(max(nw, ne), max(sw, se)));
#endif
      color = vec4(c, 1);
    }
  }
}
pass "Sharpen" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex;
    uniform float _Sharpening;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec2 t = 1 / vec2(textureSize(_SourceTex, 0));
      vec3 c = texture(_SourceTex, uv).rgb, n = texture(_SourceTex, uv + vec2(0, t.y)).rgb, s = texture(_SourceTex, uv - vec2(0, t.y)).rgb, e = texture(_SourceTex, uv + vec2(t.x, 0)).rgb, w = texture(_SourceTex, uv - vec2(t.x, 0)).rgb;
      color = vec4(clamp(c + (c - 0.25 * (n + s + e + w)) * _Sharpening, min(c, min(min(n, s), min(e, w))), max(c, max(max(n, s), max(e, w)))), 1);
    }
  }
}
