# How bright the picture is: in squares of 32 and 64 pixels, and as a whole. The last group to finish looks at what all have found.
compute "FSR3/LuminancePyramid"
keywords { FFX_HALF }
include "FSR3/fsr3.glsl"

kernel "CS" 8 8 1 {
  const float least = 0.001, grey = 0.35, unknown = 1000;
  layout(std140) uniform cbSPD { uint mips, numWorkGroups, workGroupOffsetX, workGroupOffsetY, renderSizeX, renderSizeY; };
  uniform sampler2D r_input_color_jittered, r_auto_exposure;
  layout(r32ui) coherent uniform uimage2D rw_spd_global_atomic;
  layout(r16f) coherent uniform image2D rw_img_mip_5;
  writeonly uniform image2D rw_img_mip_shading_change, rw_auto_exposure;
  shared float lights[64], quarters[4];

  void main() {
    ivec2 tile = ivec2(gl_WorkGroupID.xy + uvec2(workGroupOffsetX, workGroupOffsetY)), last = ivec2(renderSizeX, renderSizeY) - 1, first = tile * 64 + ivec2(gl_LocalInvocationID.xy) * 8;
    int thread = int(gl_LocalInvocationIndex);
    float sum = 0;
    for (int i = 0; i < 16; i++)
      sum += brightness(texelFetch(r_input_color_jittered, min(first + ivec2(i % 4, i / 4) * 2, last), 0).rgb);
    lights[thread] = log2(max(sum / 16 / preExposure, least));
    barrier();
    if (thread < 4) {
      ivec2 quarter = ivec2(thread % 2, thread / 2);
      float light = 0;
      for (int i = 0; i < 16; i++)
        light += lights[quarter.x * 4 + i % 4 + (quarter.y * 4 + i / 4) * 8];
      quarters[thread] = light / 16;
      imageStore(rw_img_mip_shading_change, tile * 2 + quarter, vec4(light / 16));
    }
    barrier();
    if (thread > 0)
      return;
    imageStore(rw_img_mip_5, tile, vec4((quarters[0] + quarters[1] + quarters[2] + quarters[3]) / 4));
    memoryBarrierImage();
    if (imageAtomicAdd(rw_spd_global_atomic, ivec2(0), 1u) + 1u < numWorkGroups)
      return;
    imageStore(rw_spd_global_atomic, ivec2(0), uvec4(0));
    ivec2 tiles = last / 64 + 1;
    float all1 = 0;
    for (int i = 0; i < tiles.x * tiles.y; i++)
      all1 += imageLoad(rw_img_mip_5, ivec2(i % tiles.x, i / tiles.x)).r;
    all1 /= tiles.x * tiles.y;
    // Eyes need a while.
    float before = texelFetch(r_auto_exposure, ivec2(0), 0).g;
    if (before < unknown)
      all1 = mix(before, all1, 1 - exp(-3 * deltaTime));
    imageStore(rw_auto_exposure, ivec2(0), vec4(clamp(grey / exp2(all1), 0.25, 8), all1, 0, 0));
  }
}
