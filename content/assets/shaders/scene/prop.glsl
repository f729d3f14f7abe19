#ifdef VELT_VERTEX
// The depth that is drawn first is met to the last bit.
invariant gl_Position;

#ifdef KW_TREE
uniform vec4 _FreeWay;  // from the eye to the player, seen from above: direction, metres, and 1 / metres, below 0 if the eye follows nobody

// Leaves move in the wind, or they are green or yellow.
bool isLeaf() {
  return velt_Color.a < 0.99 || velt_Color.g > max(1.2 * velt_Color.r, 0.6 * velt_Color.b) || velt_Color.b < 0.5 * velt_Color.g;
}

// Where the tree stands by the way that has to be free: metres aside, share of the way, and metres before its end.
vec3 besideWay() {
  vec2 off = velt_MatrixM[3].xz - _WorldSpaceCameraPos.xz;
  float along = dot(off, _FreeWay.xy), share = clamp(along * abs(_FreeWay.w), 0, 1);
  return vec3(distance(off, _FreeWay.xy * (_FreeWay.z * share)), share, _FreeWay.z - along);
}

// 0 for trees that stand by that way, 1 for those far from it.
float farAside(vec3 at) { return smoothstep(5, 9, at.x + 2 * at.y); }

// Below 0 for leaves that would hang between the eye and the player, and for trunks that would stand there: the camera goes through them.
float aboveEye(vec3 world) {
  if (_Sapling > 0 || _Crown > 0 && isLeaf())
    return 1;
  vec3 at = besideWay();
  float up = world.y - _WorldSpaceCameraPos.y;
  if (!isLeaf())
    return _FreeWay.w > 0 && at.z > 0.4 && at.x < mix(3.2, 0.9, at.y) ? up - 6 : 1;
  float seen = farAside(at);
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

vec3 propVertex() { return treeInWind(velt_ObjectToWorld(velt_Position), velt_MatrixM[3].xyz, velt_Color.a); }

#ifdef KW_TREE
// The boughs of young trees give way to who comes among them, so that he sees the trunk.
vec3 foldBoughs(vec3 world, float away) {
  vec2 foot = velt_MatrixM[3].xz;
  if (isLeaf())
    world.xz = mix(foot, world.xz, clamp((away - 0.3) / (1.9 * length(velt_MatrixM[0].xyz)), 0.2, 1));
  return world;
}

// As it casts its shadow, also where it is not drawn.
vec3 castingVertex() {
  vec3 world = propVertex();
  return _Sapling > 0 ? foldBoughs(world, distance(velt_MatrixM[3].xz, _WorldSpaceCameraPos.xz + _FreeWay.xy * _FreeWay.z)) : world;
}
#else
#define castingVertex propVertex
#endif

// Where it is drawn, so that nothing hides the player. It keeps the light of its place.
vec3 makeRoom(vec3 world) {
  vec3 foot = velt_MatrixM[3].xyz;
#ifdef KW_TREE
  if (_Sapling > 0) {
    // Between the eye and him the whole tree goes.
    vec3 at = besideWay();
    return mix(foldBoughs(world, at.x - mix(1.1, 0, at.y)), foot, smoothstep(0.1, 0.5, at.z) * smoothstep(0.6, 0, at.x - mix(2.4, 0.4, at.y)));
  }
  if (_Crown > 0) {
    // A round crown draws up, as small as what is left of its height, and the boughs reach after it until nothing is left. Far below the eye it hides nobody.
    float top = _Crown * length(velt_MatrixM[0].xyz), above = (foot.y + top - _WorldSpaceCameraPos.y - velt_ClipHeight) / (0.58 * top);
    float left = mix(clamp(abs(above + 1) - 1, 0, 1), 1, farAside(besideWay())), up = clamp((world.y - foot.y) / (0.6 * top), 0, 1);
    return mix(world, mix(foot + vec3(0, top, 0), world, left), isLeaf() ? 1 : up * up * min(3 * left, 1));
  }
#endif
  return _Reach > 0 ? mix(foot, world, clamp((distance(foot, _WorldSpaceCameraPos) - 0.8) / (_Reach * length(velt_MatrixM[0].xyz)), 0, 1)) : world;
}
#endif
