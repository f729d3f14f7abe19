# What was drawn over the solid things, and what moves by itself: there the past counts less.
compute "FSR3/Reactive"
keywords { FFX_HALF }

kernel "CS" 8 8 1 {
  const uint tonemap = 1u, inverseTonemap = 2u, applyThreshold = 4u, componentsMax = 8u;
  layout(std140) uniform cbGenerateReactive { float scale, threshold, binaryValue; uint flags; };
  uniform sampler2D r_input_opaque_only, r_input_color_jittered, r_input_motion_mask;
  writeonly uniform image2D rw_output_autoreactive;
  vec3 seen(vec3 c) {
    if ((flags & tonemap) != 0u)
      c /= 1 + c;
    if ((flags & inverseTonemap) != 0u)
      c /= max(1 - c, 0.001);
    return c;
  }
  void main() {
    ivec2 at = ivec2(gl_GlobalInvocationID.xy);
    vec3 off = abs(seen(texelFetch(r_input_color_jittered, at, 0).rgb) - seen(texelFetch(r_input_opaque_only, at, 0).rgb));
    float change = (flags & componentsMax) != 0u ? max(off.r, max(off.g, off.b)) : length(off);
    if ((flags & applyThreshold) != 0u && change < threshold)
      change = 0;
    float moves = 1 - texelFetch(r_input_motion_mask, min(at, textureSize(r_input_motion_mask, 0) - 1), 0).r;
    imageStore(rw_output_autoreactive, at, vec4(min(max(change * 2 * scale, moves), binaryValue)));
  }
}
