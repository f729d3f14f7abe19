#if defined(VELT_VERTEX) && defined(KW_TREE)
// Below 0 for leaves that would hang between the eye and the player.
float aboveEye(vec3 world) {
  // Leaves move in the wind, or they are green or yellow.
  bool isLeaf = velt_Color.a < 0.99 || velt_Color.g > max(1.2 * velt_Color.r, 0.6 * velt_Color.b) || velt_Color.b < 0.5 * velt_Color.g;
  vec2 ahead = -vec2(velt_MatrixV[0][2], velt_MatrixV[2][2]);
  float near = distance(velt_MatrixM[3].xz, _WorldSpaceCameraPos.xz + 2 * ahead);
  return isLeaf && near < 9 ? world.y - _WorldSpaceCameraPos.y - mix(velt_ClipHeight, -9, smoothstep(5, 9, near)) : 1;
}
#endif
