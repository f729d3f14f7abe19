// Lines round characters, and how far both have moved on the screen since the last frame.
#ifdef VELT_VERTEX
uniform mat4 _PrevViewProjNonJittered, _ViewProjNonJittered;

// As wide on the screen, near or far, until it would be wider than fingers.
#define lineWidth(world) (_OutLineWeight * min(0.0014 * distance(world, _WorldSpaceCameraPos), 0.012))

// The vertex on the present screen and on the last one, each with its distance.
void move(vec3 world, vec3 off, out vec3 now, out vec3 before) {
  now = (_ViewProjNonJittered * vec4(world + off, 1)).xyw;
  before = (_PrevViewProjNonJittered * vec4((velt_MatrixPreviousM * vec4(velt_LastPosition, 1)).xyz + off, 1)).xyw;
  gl_Position = velt_WorldToClip(world + off);
}
#else
// Only of crowds one knows how their bones stood.
#ifdef VELT_CROWD
const float isWayKnown = 1;
#else
const float isWayKnown = 0;
#endif
vec4 wayOf(vec3 now, vec3 before) { return vec4((now.xy / now.z - before.xy / before.z) * 0.5, 0, 0); }
#endif
