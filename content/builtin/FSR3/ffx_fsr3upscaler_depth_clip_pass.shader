# How much of each pixel's past counts, and its colour as the next steps want it.
compute "FSR3/DepthClip"
keywords { FFX_HALF | FFX_FSR3UPSCALER_OPTION_HDR_COLOR_INPUT | FFX_FSR3UPSCALER_OPTION_LOW_RESOLUTION_MOTION_VECTORS | FFX_FSR3UPSCALER_OPTION_JITTERED_MOTION_VECTORS }
include "shaders/gathered.glsl"
include "FSR3/fsr3.glsl"

kernel "CS" 8 8 1 {
  uniform sampler2D r_input_color_jittered, r_input_depth, r_input_motion_vectors, r_reactive_mask, r_transparency_and_composition_mask, r_dilated_motion_vectors, r_previous_dilated_motion_vectors, r_dilated_depth;
  uniform usampler2D r_reconstructed_previous_nearest_depth;
  writeonly uniform image2D rw_prepared_input_color, rw_dilated_reactive_masks;

  // A mask that nobody gave is a single texel.
  float maskAt(sampler2D mask, ivec2 at) { return texelFetch(mask, min(at, textureSize(mask, 0) - 1), 0).r; }

  void main() {
    ivec2 at = ivec2(gl_GlobalInvocationID.xy), last = renderSize - 1;
    if (any(greaterThan(at, last)))
      return;
    highp vec2 way = texelFetch(r_dilated_motion_vectors, at, 0).rg;
    ivec2 place = at;
#ifndef KW_FFX_FSR3UPSCALER_OPTION_LOW_RESOLUTION_MOTION_VECTORS
    place = ivec2((vec2(at) + 0.5) / downscaleFactor);
#endif
    // Beside what moves another way, a pixel has no past where that one was.
    float apart = length((wayOf(texelFetch(r_input_motion_vectors, place, 0).rg) - way) * vec2(renderSize));
    highp float depth = apart > 2 ? texelFetch(r_input_depth, at, 0).r : texelFetch(r_dilated_depth, at, 0).r;
    // What stood nearer before hid what is here now.
    highp float now = distanceOf(depth), then = distanceOf(uintBitsToFloat(texelFetch(r_reconstructed_previous_nearest_depth, at, 0).r));
    float hidden = smoothstep(0.04, 0.12, (now - then) / now), changes = 0;
    for (int i = 0; i < 9; i++)
      changes = max(changes, maskAt(r_reactive_mask, clamp(at + ivec2(i % 3, i / 3) - 1, ivec2(0), last)));
    // Something else went here.
    ivec2 before = clamp(at + ivec2(round(way * vec2(renderSize))), ivec2(0), last);
    float turns = length((texelFetch(r_previous_dilated_motion_vectors, before, 0).rg - way) * vec2(renderSize));
    imageStore(rw_dilated_reactive_masks, at, vec4(changes, max(maskAt(r_transparency_and_composition_mask, at), smoothstep(8, 32, turns)), 0, 0));
    imageStore(rw_prepared_input_color, at, vec4(toOpponents(held(texelFetch(r_input_color_jittered, at, 0).rgb)), 1 - hidden));
  }
}
