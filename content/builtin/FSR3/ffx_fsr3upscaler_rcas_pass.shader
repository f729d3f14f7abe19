# Sharpens as much as the colours round a pixel allow.
compute "FSR3/Sharpen"
keywords { FFX_HALF }
include "FSR3/fsr3.glsl"

kernel "CS" 16 16 1 {
  layout(std140) uniform cbRCAS { uint sharpness, halfSharp, dummy0, dummy1; };
  uniform sampler2D r_rcas_input;
  writeonly uniform image2D rw_upscaled_output;
  void main() {
    ivec2 at = ivec2(gl_GlobalInvocationID.xy), last = displaySize - 1;
    if (any(greaterThan(at, last)))
      return;
    vec3 e = texelFetch(r_rcas_input, at, 0).rgb, b = texelFetch(r_rcas_input, min(at + ivec2(0, 1), last), 0).rgb, d = texelFetch(r_rcas_input, max(at - ivec2(1, 0), 0), 0).rgb,
      f = texelFetch(r_rcas_input, min(at + ivec2(1, 0), last), 0).rgb, h = texelFetch(r_rcas_input, max(at - ivec2(0, 1), 0), 0).rgb;
    vec3 low = min(min(b, d), min(f, h)), high = max(max(b, d), max(f, h)), room = max(-min(low, e) / (4 * high + 1e-4), (1 - max(high, e)) / (4 * low - 4 - 1e-4));
    float lobe = clamp(max(room.r, max(room.g, room.b)), -0.1875, 0) * uintBitsToFloat(sharpness);
    imageStore(rw_upscaled_output, at, vec4((lobe * (b + d + f + h) + e) / (4 * lobe + 1), 1));
  }
}
