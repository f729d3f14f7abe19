// Particles, trails and lines: one picture, tinted, without light.

uniform sampler2D _CameraDepthTexture;
uniform vec4 _MainLightColor, velt_AmbientSky;

#ifdef VELT_VERTEX
uniform float _EffectTimeSpeed;
uniform vec4 _ClipAreaParms;  // metres before the eye without effects, and in which they come
out vec2 uv;
out vec4 tint;
flat out vec3 dissolving;
void main() {
  uv = velt_UV0.xy * _ETextureScale.xy + _Scroll.xy * (_Time.y * _EffectTimeSpeed);
  tint = vec4(velt_ToLinear(velt_Color.rgb) * _MainColor.rgb * mix(vec3(1), min(velt_AmbientSky.rgb + 0.6 * _MainLightColor.rgb, 1), _Lit), velt_Color.a * _MainColor.a * _Clip * _AlphaRedouble);
  dissolving = _Dissolution > 0 ? vec3(10, 25, 0) : vec3(0, 0, 1);
  vec3 world = velt_ObjectToWorld(velt_Position);
  gl_Position = velt_WorldToClip(world + normalize(_WorldSpaceCameraPos - world) * _Pull);
  tint.a *= clamp((gl_Position.w - _ClipAreaParms.x) / max(_ClipAreaParms.y, 0.001), 0, 1);
}
#else
in vec2 uv;
in vec4 tint;
flat in vec3 dissolving;
layout(location = 0) out vec4 color;
void main() {
  vec4 picture = texture(_MainTex, uv);
  // What is about to go glows before.
  vec2 left = clamp((picture.a - _Dissolution) * dissolving.xy + dissolving.z, 0, 1);
  vec3 light = mix(_DissolutionColor01.rgb, picture.rgb * tint.rgb, left.x);
  float alpha = picture.a * tint.a * left.y;
#ifdef KW_SOFT_EFFECTS
  // It fades where it runs into something solid.
  float behind = 1 / (texelFetch(_CameraDepthTexture, ivec2(gl_FragCoord.xy), 0).r * _ZBufferParams.z + _ZBufferParams.w);
  alpha *= clamp((behind - 1 / (gl_FragCoord.z * _ZBufferParams.z + _ZBufferParams.w)) * _Softness, 0, 1);
#endif
  // Most of a picture is empty, and what is left out need not be blended.
  if (alpha < 0.002)
    discard;
  color = vec4(light, alpha);
}
#endif
