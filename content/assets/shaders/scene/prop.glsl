#if defined(VELT_VERTEX) && defined(KW_TREE)
uniform vec4 _PlayerPlace;

// Below 0 for leaves that would hang between the eye and the player, and for trunks that would stand there: the camera goes through them.
float aboveEye(vec3 world) {
  // Leaves move in the wind, or they are green or yellow.
  bool isLeaf = velt_Color.a < 0.99 || velt_Color.g > max(1.2 * velt_Color.r, 0.6 * velt_Color.b) || velt_Color.b < 0.5 * velt_Color.g;
  vec2 ahead = -vec2(velt_MatrixV[0][2], velt_MatrixV[2][2]);
  vec2 off = velt_MatrixM[3].xz - _WorldSpaceCameraPos.xz;
  float seen = smoothstep(5, 9, distance(off, 2 * ahead));
  if (!isLeaf) {
    vec2 way = _PlayerPlace.xz - _WorldSpaceCameraPos.xz;
    float reach = length(way) + 0.01, along = dot(off, way) / reach, aside = abs(off.x * way.y - off.y * way.x) / reach;
    seen = reach < 9 ? 1 - smoothstep(1.1, 0.7, aside) * smoothstep(-1, -0.5, along) * smoothstep(reach - 0.2, reach - 0.6, along) : 1;
  }
  return seen < 1 ? world.y - _WorldSpaceCameraPos.y - mix(velt_ClipHeight, -9, seen) : 1;
}
#endif
