# Blurs what is out of focus as a lens does. A circle of 1 is as wide as they get, below 0 lies before the focus.
shader "Farshore/PPS/VeltBokehDepthOfField"
include "velt/core.glsl"
pass "Circles" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _CameraDepthTexture;
    uniform vec4 _CoCParams;  // focus, circle of what is endlessly far
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      float away = 1 / (texture(_CameraDepthTexture, uv).r * _ZBufferParams.z + _ZBufferParams.w);
      color = vec4(clamp((1 - _CoCParams.x / away) * _CoCParams.y, -1, 1), 0, 0, 1);
    }
  }
}
pass "Smaller" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceTex, _FullCoCTexture;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() { color = vec4(texture(_SourceTex, uv).rgb, texture(_FullCoCTexture, uv).r); }
  }
}
pass "Discs" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceInput;
    uniform vec4 _BokehKernel[7];  // x and y as shares of the height, their length, x as share of the width
    uniform vec4 _CoCParams, _BokehConstants;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec4 c = texture(_SourceInput, uv), far = vec4(c.rgb, 1) * 0.05, near = vec4(0);
      float soft = 2 * _BokehConstants.x;
      for (int ring = 1; ring <= 3; ring++)
        for (int i = 0; i < 7; i++) {
          // Every second ring is turned, so that no gaps lie behind each other.
          vec4 way = _BokehKernel[i] * (ring == 2 ? -1.85 : ring == 3 ? 2.7 : 1.0);
          vec4 s = texture(_SourceInput, uv + way.wy);
          float off = abs(way.z);
          // What lies behind spreads only over what is blurred too.
          far += vec4(s.rgb, 1) * clamp((max(min(s.a, c.a), 0) * _CoCParams.z - off + soft) / soft, 0, 1);
          near += vec4(s.rgb, 1) * clamp((-s.a * _CoCParams.z - off + soft) / soft, 0, 1) * step(0.05, -s.a);
        }
      far.rgb /= far.a;
      float covered = clamp(near.a / 10, 0, 1);
      color = vec4(mix(far.rgb, near.rgb / max(near.a, 0.0001), covered), covered);
    }
  }
}
pass "Soften" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _SourceInput;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec2 t = 1 / vec2(textureSize(_SourceInput, 0)), s = vec2(t.x, -t.y);
      color = 0.25 * (texture(_SourceInput, uv - t) + texture(_SourceInput, uv + t) + texture(_SourceInput, uv + s) + texture(_SourceInput, uv - s));
    }
  }
}
pass "Together" {
  state { cull Off  ztest Always  zwrite off }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _ColorTexture, _SourceInput, _FullCoCTexture;
    uniform vec4 _BokehConstants;  // height of a pixel; before the focus, contrast, behind it
    in vec2 uv;
    layout(location = 0) out vec4 color;
    void main() {
      vec4 blurred = texture(_SourceInput, uv);
      float far = smoothstep(0.04, 0.3, texture(_FullCoCTexture, uv).r * _BokehConstants.z) * _BokehConstants.w, near = clamp(blurred.a * _BokehConstants.z, 0, 1) * _BokehConstants.y;
      color = vec4(mix(texture(_ColorTexture, uv).rgb, blurred.rgb, far + near - far * near), 1);
    }
  }
}
