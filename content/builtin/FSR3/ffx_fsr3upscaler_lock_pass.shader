# Lines thinner than a small pixel are there in some frames only. Each small pixel says so to all large ones that it lies under.
compute "FSR3/Lock"
keywords { FFX_HALF }
include "FSR3/fsr3.glsl"

kernel "CS" 8 8 1 {
  uniform sampler2D r_lock_input_luma, r_lock_input_custom;
  writeonly uniform image2D rw_new_locks;

  void main() {
    ivec2 at = ivec2(gl_GlobalInvocationID.xy), last = renderSize - 1;
    if (any(greaterThan(at, last)))
      return;
    const ivec2 ways[4] = ivec2[](ivec2(1, 0), ivec2(0, 1), ivec2(1, 1), ivec2(1, -1));
    float here = texelFetch(r_lock_input_luma, at, 0).r, thin = 0;
    for (int i = 0; i < 4; i++) {
      float a = here - texelFetch(r_lock_input_luma, clamp(at + ways[i], ivec2(0), last), 0).r, b = here - texelFetch(r_lock_input_luma, clamp(at - ways[i], ivec2(0), last), 0).r;
      thin = max(thin, a * b > 0 ? min(abs(a), abs(b)) : 0);
    }
    // Where a line was drawn, a faint one will do.
    thin = smoothstep(0.04, 0.12, thin * (2 - texelFetch(r_lock_input_custom, min(at, textureSize(r_lock_input_custom, 0) - 1), 0).r));

    vec2 side = 1 / downscaleFactor;
    ivec2 first = ivec2(ceil((vec2(at) - jitterOffset) * side - 0.5)), end = ivec2(ceil((vec2(at + 1) - jitterOffset) * side - 0.5));
    first = ivec2(at.x == 0 ? 0 : first.x, at.y == 0 ? 0 : first.y);
    end = ivec2(at.x == last.x ? displaySize.x : min(end.x, displaySize.x), at.y == last.y ? displaySize.y : min(end.y, displaySize.y));
    for (int y = first.y; y < end.y; y++)
      for (int x = first.x; x < end.x; x++) {
        vec2 off = vec2(at) + 0.5 - jitterOffset - (vec2(x, y) + 0.5) * downscaleFactor;
        imageStore(rw_new_locks, ivec2(x, y), vec4(thin * exp(-3 * dot(off, off) * side.x)));
      }
  }
}
