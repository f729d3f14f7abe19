#ifdef VELT_VERTEX
vec3 propVertex() {
  vec3 foot = velt_MatrixM[3].xyz, world = treeInWind(velt_ObjectToWorld(velt_Position), foot, velt_Color.a);
  return _Reach > 0 ? mix(foot, world, clamp((distance(foot, _WorldSpaceCameraPos) - 0.8) / (_Reach * length(velt_MatrixM[0].xyz)), 0, 1)) : world;
}

#ifdef KW_TREE
uniform vec4 _PlayerPlace;

// Leaves move in the wind, or they are green or yellow. Trunks as thin as those of young trees go with them.
bool isLeaf() {
  return velt_Color.a < 0.99 || velt_Color.g > max(1.2 * velt_Color.r, 0.6 * velt_Color.b) || velt_Color.b < 0.5 * velt_Color.g || velt_Position.y < 3 && length(velt_Position.xz) < 0.2;
}

// Below 0 for leaves that would hang between the eye and the player, and for trunks that would stand there: the camera goes through them.
float aboveEye(vec3 world) {
  vec2 off = velt_MatrixM[3].xz - _WorldSpaceCameraPos.xz, way = _PlayerPlace.xz - _WorldSpaceCameraPos.xz;
  float reach = length(way) + 0.01;
  bool isLed = reach < 9;
  if (!isLed || reach < 2)
    way = -vec2(velt_MatrixV[0][2], velt_MatrixV[2][2]) * (reach = 2);
  float along = dot(off, way) / reach, share = clamp(along / reach, 0, 1), aside = distance(off, way * share), seen;
  if (isLeaf())
    seen = smoothstep(5, 9, aside + 2 * share);
  else
    seen = isLed ? 1 - smoothstep(0.4, 0, aside - mix(3, 0.7, share)) * smoothstep(reach - 0.2, reach - 0.6, along) : 1;
  return seen < 1 ? world.y - _WorldSpaceCameraPos.y - mix(isLeaf() ? velt_ClipHeight : 6, -9, seen) : 1;
}

// Some of the sun finds its way between the trees: through the ends of their boughs, and from the ground up the trunks.
vec3 lightAmongTrees(vec3 world, vec3 normal) {
  vec3 from = world - velt_MatrixM[3].xyz;
  float near = smoothstep(60, 20, distance(world, _WorldSpaceCameraPos));
  return _MainLightColor.rgb * near * (isLeaf() ? 0.04 * dot(from.xz, from.xz) : 0.3 * exp(-0.2 * max(from.y, 0)) * (1 + dot(normal, _MainLightPosition.xyz)));
}
#else
#define lightAmongTrees(world, normal) 0
#endif
#endif
