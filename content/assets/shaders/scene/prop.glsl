#ifdef VELT_VERTEX
#ifdef KW_TREE
uniform vec4 _PlayerPlace;

// Leaves move in the wind, or they are green or yellow.
bool isLeaf() {
  return velt_Color.a < 0.99 || velt_Color.g > max(1.2 * velt_Color.r, 0.6 * velt_Color.b) || velt_Color.b < 0.5 * velt_Color.g;
}

// Where the tree stands by the way from the eye to the player: metres aside, share of the way, and metres before him. An eye that follows nobody looks 2 metres ahead.
vec3 besideWay() {
  vec2 off = velt_MatrixM[3].xz - _WorldSpaceCameraPos.xz, way = _PlayerPlace.xz - _WorldSpaceCameraPos.xz;
  float reach = length(way) + 0.01;
  bool isLed = reach < 9;
  if (!isLed || reach < 2)
    way = -vec2(velt_MatrixV[0][2], velt_MatrixV[2][2]) * (reach = 2);
  float along = dot(off, way) / reach, share = clamp(along / reach, 0, 1);
  return vec3(distance(off, way * share), share, isLed ? reach - along : 0);
}

// Below 0 for leaves that would hang between the eye and the player, and for trunks that would stand there: the camera goes through them.
float aboveEye(vec3 world) {
  if (_Sapling > 0)
    return 1;
  vec3 at = besideWay();
  float up = world.y - _WorldSpaceCameraPos.y;
  if (!isLeaf())
    return at.z > 0.4 && at.x < mix(3.2, 0.9, at.y) ? up - 6 : 1;
  float seen = smoothstep(5, 9, at.x + 2 * at.y);
  return seen < 1 ? up - mix(velt_ClipHeight, -9, seen) : 1;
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

vec3 propVertex() {
  vec3 foot = velt_MatrixM[3].xyz, world = treeInWind(velt_ObjectToWorld(velt_Position), foot, velt_Color.a);
#ifdef KW_TREE
  if (_Sapling > 0) {
    vec3 at = besideWay();
    return mix(foot, world, smoothstep(0, 0.6, at.x - mix(3, 1.4, at.y)));
  }
#endif
  return _Reach > 0 ? mix(foot, world, clamp((distance(foot, _WorldSpaceCameraPos) - 0.8) / (_Reach * length(velt_MatrixM[0].xyz)), 0, 1)) : world;
}
#endif
