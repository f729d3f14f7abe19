# Lies unseen over the inside of a boat and keeps the sea out: whatever is behind it is drawn before, water after it.
shader "Farshore/Scene/Lid"  queue Geometry+490
include "velt/core.glsl"
pass "Lid" tag "Forward" {
  state { cull Off  colormask 0 }
  vertex { void main() { gl_Position = velt_ObjectToClip(velt_Position); } }
  fragment { void main() { } }
}
