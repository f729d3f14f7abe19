# The dome: colours by height, clouds, the sun's disc and stars.
shader "Scene/Sky"
properties {
  _CloudTex texture2D black
  # Two pictures over all of it, one after the other.
  Override_Texture_01 texture2D black    Override_Texture_02 texture2D black
  Override_Color_01 color 1 1 1 1    Override_Color_02 color 1 1 1 1
  Override_Roll_Speed float 0.1    Override_01_To_02_Cross float 0    Override_Opacity01 float 0
  # A crack, and the light that comes out of it.
  _LineBaseTex texture2D black    _LineSubTex texture2D black    _LineNoiseTex texture2D gray
  _LineColor color 1 1 1 1    _LineRimColor color 1 1 1 1    _LineSubColor color 1 1 1 1
  _LinePointParams vector 0 0 0 0    _LineNoiseSpeed vector 0 0 0 0
  _LineRollSpeed float 0    _LineDistanceScale float 1    _LineHorizontalOffset float 0    _LineDistanceOffset float 0    _LineContrast float 1    _LineIntensity float 1
  _LineCrossStart float 0    _LineCrossRange float 1    _LineSubRollSpeed float 0    _LineNoiseScale float 1    _LineNoiseIntensity float 0
}
keywords { _ENABLE_OVERRIDE_TEXTURE | _ENABLE_SKY_CRACK | _ENABLE_SKY_CRACK_WS_UV }
include "velt/core.glsl"
include "shaders/sky.glsl"
pass "Sky" {
  state { cull Off  zwrite off }
  vertex {
    out vec3 direction;
    void main() {
      direction = velt_Position;
      // On the far plane, so that only what nothing covers is drawn.
      vec4 clip = velt_MatrixP * vec4(mat3(velt_MatrixV) * (mat3(velt_MatrixM) * velt_Position), 1);
      gl_Position = clip.xyww;
    }
  }
  fragment {
    in vec3 direction;
    layout(location = 0) out vec4 color;
    // Where solid things are lit later, it takes no light.
    layout(location = 1) out vec4 surface;
    layout(location = 2) out vec4 facing;
    void main() {
      surface = facing = vec4(0);
      vec3 d = normalize(direction), c = skyOf(d, true);
      float around = atan(d.x, d.z) * 0.15915494, up = asin(clamp(d.y, -1, 1)) * 0.63661977;
#ifdef KW_ENABLE_OVERRIDE_TEXTURE
      vec2 at = vec2(around + Override_Roll_Speed * 0.01 * _Time.y, up);
      vec4 first = textureLod(Override_Texture_01, at, 0) * Override_Color_01, second = textureLod(Override_Texture_02, at, 0) * Override_Color_02, over = mix(first, second, Override_01_To_02_Cross);
      c = mix(c, over.rgb, over.a * Override_Opacity01);
#endif
#ifdef KW_ENABLE_SKY_CRACK
#ifdef KW_ENABLE_SKY_CRACK_WS_UV
      vec2 place = d.xz / max(d.y, 0.05) * _LineDistanceScale;
#else
      vec2 place = vec2(around + _LineHorizontalOffset, up * _LineDistanceScale);
#endif
      place.y += _LineDistanceOffset;
      place += _LineNoiseIntensity * (textureLod(_LineNoiseTex, place * _LineNoiseScale + _LineNoiseSpeed.xy * _Time.y, 0).rg - 0.5);
      float inside = clamp((up - _LineCrossStart) / max(_LineCrossRange, 0.001), 0, 1);
      float line = pow(textureLod(_LineBaseTex, place + vec2(_LineRollSpeed * _Time.y, 0), 0).r, max(_LineContrast, 0.01)), glow = textureLod(_LineSubTex, place + vec2(_LineSubRollSpeed * _Time.y, 0), 0).r;
      c += _LineIntensity * inside * (_LineColor.rgb * line + _LineRimColor.rgb * line * (1 - line) * 2 + _LineSubColor.rgb * glow * line);
#endif
      color = vec4(c, 1);
    }
  }
}
