// What all shaders of the interface share. Colours come as sRGB and are handed on in linear light.

uniform vec4 velt_ClipRect;  // left, bottom, right, top in canvas units

#ifdef VELT_VERTEX
out vec4 velt_Tint, velt_Uv0, velt_Uv1, velt_Uv2, velt_Uv3;

void velt_UiVertex() {
  gl_Position = velt_ObjectToClip(velt_Position);
  gl_ClipDistance[0] = velt_Position.x - velt_ClipRect.x;
  gl_ClipDistance[1] = velt_Position.y - velt_ClipRect.y;
  gl_ClipDistance[2] = velt_ClipRect.z - velt_Position.x;
  gl_ClipDistance[3] = velt_ClipRect.w - velt_Position.y;
  velt_Tint = vec4(velt_ToLinear(velt_Color.rgb), velt_Color.a);
  velt_Uv0 = velt_UV0;
  velt_Uv1 = velt_UV1;
  velt_Uv2 = velt_UV2;
  velt_Uv3 = velt_UV3;
}
#else
in vec4 velt_Tint, velt_Uv0, velt_Uv1, velt_Uv2, velt_Uv3;
#endif
