// The colours of faces. Skin, eyes, beard and the like each have a part of the pictures; paint lies where it is seen from the front.

#if defined(KW_Creature_Face) && defined(VELT_FRAGMENT)
vec3 shown(vec4 color, vec3 otherwise) { return color.r + color.g + color.b > 0 ? toLinear(color.rgb) : otherwise; }

// What is black in a picture covers nothing.
vec3 stuckOn(vec3 below, vec3 sticker, vec4 color) {
  return below * (1 - max(sticker.r, max(sticker.g, sticker.b))) + sticker * shown(color, vec3(1));
}

vec2 stickerAt(vec2 front, vec4 place, float isFlipped) {
  float turn = radians(place.w);
  vec2 at = mat2(cos(turn), -sin(turn), sin(turn), cos(turn)) * (front - place.yz) / max(place.x, 0.01);
  return vec2(isFlipped > 0.5 ? -at.x : at.x, at.y);
}

vec3 sticker(sampler2D picture, vec2 at) { return texture(picture, at * 0.5 + 0.5).rgb * step(max(abs(at.x), abs(at.y)), 1); }

vec3 skinAt(vec2 uv, vec2 front) {
  vec3 skin = toLinear(_MainColor_0.rgb) * texture(_Tex0_di, uv).rgb;
  // Lips and lids have pictures on white, which is not painted.
  vec2 lips = clamp((front - vec2(0, -0.56)) / vec2(0.333, 0.1667), -0.98, 0.98) * 0.5 + 0.5;
  vec2 lids = clamp((vec2(abs(front.x), front.y) - vec2(0.439, 0.389)) / vec2(0.378, 0.189), -0.98, 0.98) * 0.5 + 0.5;
  skin = mix(shown(_MainColor_Feature2, vec3(0.62, 0.12, 0.12)), skin, texture(_Tex0_d, lips * vec2(0.5, 0.25)).r);
  skin = mix(skin * shown(_MainColor_Feature1, vec3(0.55, 0.25, 0.35)), skin, texture(_Tex0_d, lids * vec2(0.5, 0.25) + vec2(0, 0.25)).r);
  skin = stuckOn(skin, sticker(_Feature0, stickerAt(front, _Feature_Vector, _Open_Feature_Flip)), _MainColor_Feature0);
  return stuckOn(skin, sticker(_Feature3, stickerAt(front, _Feature3_Vector, _Open_Feature3_Flip)), _MainColor_Feature3);
}

vec3 eyeAt(vec2 uv, bool isLeft) {
  vec3 iris = toLinear(isLeft ? _BaseColor_Black_1.rgb : _BaseColor_Black_R.rgb);
  vec3 rim = shown(isLeft ? _BaseColor_Blue_1 : _BaseColor_Blue_R, iris * 0.16);
  vec3 glow = shown(isLeft ? _BaseColor_Green_1 : _BaseColor_Green_R, mix(iris, vec3(1), 0.35));
  vec3 pupil = shown(isLeft ? _BaseColor_Red_1 : _BaseColor_Red_R, iris * 0.06);
  vec3 share = texture(_Tex0_id, uv).rgb;
  vec4 light = texture(_Tex0_d, uv);
  // Half grey leaves the colour as it is.
  float shade = 2 * pow(light.r, 0.4545);
  vec3 tone = iris * max(1 - share.r - share.g - share.b, 0) + pupil * share.r + glow * share.g + rim * share.b;
  return mix(texture(_Tex0_di, uv).rgb, tone * min(shade, 1) + max(shade - 1, 0), light.a);
}

vec3 faceAt(vec2 uv, vec2 front) {
  // Not all neighbours of a pixel go on with it to the lashes.
  vec2 right = dFdx(uv), up = dFdy(uv);
  if (uv.x < 0.5)
    return skinAt(uv, front);
  if (uv.y < 0.25)
    return shown(_MainColor_2, vec3(0.1));
  if (uv.y < 0.5) {
    float lash = textureGrad(_Lash_d, uv * vec2(2, 4) - vec2(1, 1), right * vec2(2, 4), up * vec2(2, 4)).a;
    if (lash < 0.12)
      discard;
    return mix(toLinear(_MainColor_0.rgb), shown(_MainColor_3, vec3(0.03, 0.018, 0.05)), smoothstep(0.1, 0.6, lash));
  }
  if (uv.y < 0.75)
    return uv.x < 0.75 ? eyeAt(uv, front.x > 0) : shown(_MainColor_5, vec3(0.1)) * texture(_Tex0_di, uv).rgb;
  vec3 share = texture(_Tex0_id, uv).rgb;
  if (uv.x < 0.75)
    return mix(texture(_Tex0_di, uv).rgb, shown(_BaseColor_Red_7, texture(_Tex0_di, uv).rgb), share.r);
  return mix(texture(_Tex0_d, uv).rgb, shown(_MainColor_Feature2, texture(_Tex0_d, uv).rgb), share.r * 0.8);
}
#endif
