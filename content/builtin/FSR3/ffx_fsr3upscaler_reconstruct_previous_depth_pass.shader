# The edge of what moves goes with it: each pixel takes the way of the nearest one beside it.
compute "FSR3/ReconstructPreviousDepth"
keywords { FFX_HALF | FFX_FSR3UPSCALER_OPTION_INVERTED_DEPTH | FFX_FSR3UPSCALER_OPTION_LOW_RESOLUTION_MOTION_VECTORS | FFX_FSR3UPSCALER_OPTION_JITTERED_MOTION_VECTORS }
include "FSR3/fsr3.glsl"

kernel "CS" 8 8 1 {
  uniform sampler2D r_input_color_jittered, r_input_depth, r_input_motion_vectors, r_input_exposure, r_input_pre_depth;
  writeonly uniform uimage2D rw_reconstructed_previous_nearest_depth;
  writeonly uniform image2D rw_dilated_motion_vectors, rw_dilated_depth, rw_lock_input_luma;

  bool isNearer(highp float a, highp float b) {
#ifdef KW_FFX_FSR3UPSCALER_OPTION_INVERTED_DEPTH
    return a > b;
#else
    return a < b;
#endif
  }

  void main() {
    ivec2 at = ivec2(gl_GlobalInvocationID.xy), nearest = at;
    if (any(greaterThanEqual(at, renderSize)))
      return;
    highp float depth = texelFetch(r_input_depth, at, 0).r;
    for (int i = 0; i < 9; i++) {
      ivec2 beside = clamp(at + ivec2(i % 3, i / 3) - 1, ivec2(0), renderSize - 1);
      highp float d = texelFetch(r_input_depth, beside, 0).r;
      if (isNearer(d, depth)) {
        depth = d;
        nearest = beside;
      }
    }
#ifndef KW_FFX_FSR3UPSCALER_OPTION_LOW_RESOLUTION_MOTION_VECTORS
    nearest = ivec2((vec2(nearest) + 0.5) / downscaleFactor);
#endif
    highp vec2 way = wayOf(texelFetch(r_input_motion_vectors, nearest, 0).rg);
    imageStore(rw_dilated_motion_vectors, at, vec4(way, 0, 0));
    imageStore(rw_dilated_depth, at, vec4(depth));
    imageStore(rw_reconstructed_previous_nearest_depth, at, uvec4(floatBitsToUint(textureLod(r_input_pre_depth, (vec2(at) + 0.5) / vec2(renderSize) + way, 0).r)));
    imageStore(rw_lock_input_luma, at, vec4(brightness(texelFetch(r_input_color_jittered, at, 0).rgb) / preExposure * exposureIn(r_input_exposure)));
  }
}
