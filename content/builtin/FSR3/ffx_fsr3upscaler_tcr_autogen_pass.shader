# What was drawn over the solid things, and where that has changed though it has not moved.
compute "FSR3/Composition"
keywords { FFX_HALF | FFX_FSR3UPSCALER_OPTION_LOW_RESOLUTION_MOTION_VECTORS | FFX_FSR3UPSCALER_OPTION_JITTERED_MOTION_VECTORS }
include "FSR3/fsr3.glsl"

kernel "CS" 8 8 1 {
  layout(std140) uniform cbGenerateReactive { float autoTcThreshold, autoTcScale, autoReactiveScale, autoReactiveMax; };
  uniform sampler2D r_input_opaque_only, r_input_color_jittered, r_input_motion_vectors, r_input_prev_color_pre_alpha, r_input_prev_color_post_alpha;
  writeonly uniform image2D rw_output_autoreactive, rw_output_autocomposition, rw_output_prev_color_pre_alpha, rw_output_prev_color_post_alpha;
  float most(vec3 c) { return max(abs(c.r), max(abs(c.g), abs(c.b))); }
  void main() {
    ivec2 at = ivec2(gl_GlobalInvocationID.xy), place = at;
    if (any(greaterThanEqual(at, renderSize)))
      return;
#ifndef KW_FFX_FSR3UPSCALER_OPTION_LOW_RESOLUTION_MOTION_VECTORS
    place = ivec2((vec2(at) + 0.5) / downscaleFactor);
#endif
    vec3 solid = texelFetch(r_input_opaque_only, at, 0).rgb, all1 = texelFetch(r_input_color_jittered, at, 0).rgb, over = all1 - solid;
    ivec2 before = clamp(at + ivec2(round(wayOf(texelFetch(r_input_motion_vectors, place, 0).rg) * vec2(renderSize))), ivec2(0), renderSize - 1);
    float changed = most(over - texelFetch(r_input_prev_color_post_alpha, before, 0).rgb + texelFetch(r_input_prev_color_pre_alpha, before, 0).rgb);
    imageStore(rw_output_autoreactive, at, vec4(min(most(over) * autoReactiveScale, autoReactiveMax)));
    imageStore(rw_output_autocomposition, at, vec4(changed < autoTcThreshold ? 0 : min(changed * autoTcScale, 1)));
    imageStore(rw_output_prev_color_pre_alpha, at, vec4(solid, 0));
    imageStore(rw_output_prev_color_post_alpha, at, vec4(all1, 0));
  }
}
