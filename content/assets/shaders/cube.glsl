// From the middle of a cube through a place on one of its faces.
vec3 wayThrough(float face, vec2 uv) {
  vec2 p = uv * 2 - 1;
  return face < 0.5 ? vec3(1, -p.y, -p.x) : face < 1.5 ? vec3(-1, -p.y, p.x) : face < 2.5 ? vec3(p.x, 1, p.y) : face < 3.5 ? vec3(p.x, -1, -p.y) : face < 4.5 ? vec3(p.x, -p.y, 1) : vec3(-p.x, -p.y, -1);
}
