# Takes the small picture into the large one.
compute "FSR3/Accumulate"
keywords { FFX_HALF | FFX_FSR3UPSCALER_OPTION_HDR_COLOR_INPUT | FFX_FSR3UPSCALER_OPTION_LOW_RESOLUTION_MOTION_VECTORS | FFX_FSR3UPSCALER_OPTION_JITTERED_MOTION_VECTORS
  | FFX_FSR3UPSCALER_OPTION_REPROJECT_USE_LANCZOS_TYPE | FFX_FSR3UPSCALER_OPTION_APPLY_SHARPENING }
include "shaders/gathered.glsl"
include "FSR3/fsr3.glsl"

kernel "CS" 8 8 1 {
  uniform sampler2D r_dilated_motion_vectors, r_input_motion_vectors, r_input_exposure, r_dilated_reactive_masks, r_internal_upscaled_color, r_lock_status, r_prepared_input_color, r_lanczos_lut,
    r_upsample_maximum_bias_lut, r_imgMips, r_luma_history, rw_new_locks;
  writeonly uniform image2D rw_internal_upscaled_color, rw_lock_status, rw_luma_history, rw_upscaled_output;

#ifdef KW_FFX_FSR3UPSCALER_OPTION_REPROJECT_USE_LANCZOS_TYPE
  float lanczos(float x) { return textureLod(r_lanczos_lut, vec2(abs(x) * 0.5, 0.5), 0).r; }

  vec4 pastAt(highp vec2 uv) {
    highp vec2 place = uv * vec2(displaySize) - 0.5;
    ivec2 middle = ivec2(floor(place)), last = displaySize - 1;
    vec2 f = place - vec2(middle);
    vec4 sum = vec4(0), low = vec4(1e4), high = vec4(0);
    float weight = 0;
    for (int i = 0; i < 16; i++) {
      ivec2 off = ivec2(i % 4, i / 4) - 1;
      vec4 c = texelFetch(r_internal_upscaled_color, clamp(middle + off, ivec2(0), last), 0);
      float w = lanczos(float(off.x) - f.x) * lanczos(float(off.y) - f.y);
      sum += c * w;
      weight += w;
      if (off == clamp(off, 0, 1)) {
        low = min(low, c);
        high = max(high, c);
      }
    }
    return clamp(sum / weight, low, high);
  }
#else
  float leastOf(vec4 c) { return min(min(c.x, c.y), min(c.z, c.w)); }
  float mostOf(vec4 c) { return max(max(c.x, c.y), max(c.z, c.w)); }

  // Never brighter or darker than what lies round it, or frame by frame both would grow.
  vec4 pastAt(highp vec2 uv) {
    vec4 c = sharpSample(r_internal_upscaled_color, uv, vec2(displaySize)), r = textureGather(r_internal_upscaled_color, uv, 0), g = textureGather(r_internal_upscaled_color, uv, 1), b = textureGather(r_internal_upscaled_color, uv, 2);
    return vec4(clamp(c.rgb, vec3(leastOf(r), leastOf(g), leastOf(b)), vec3(mostOf(r), mostOf(g), mostOf(b))), c.a);
  }
#endif

  void main() {
    ivec2 at = ivec2(gl_GlobalInvocationID.xy), last = renderSize - 1;
    if (any(greaterThanEqual(at, displaySize)))
      return;
    highp vec2 uv = (vec2(at) + 0.5) / vec2(displaySize), there = uv * vec2(renderSize) + jitterOffset;
    ivec2 middle = clamp(ivec2(floor(there)), ivec2(0), last);
    vec2 off = vec2(middle) + 0.5 - there;
    float nearest = exp(-2 * dot(off / downscaleFactor, off / downscaleFactor));

#ifdef KW_FFX_FSR3UPSCALER_OPTION_LOW_RESOLUTION_MOTION_VECTORS
    highp vec2 way = texelFetch(r_dilated_motion_vectors, middle, 0).rg;
#else
    highp vec2 way = wayOf(texelFetch(r_input_motion_vectors, at, 0).rg);
#endif
    highp vec2 before = uv + way;
    vec2 masks = texelFetch(r_dilated_reactive_masks, middle, 0).rg;
    float kept = frameIndex == 0 || any(lessThanEqual(before, vec2(0))) || any(greaterThanEqual(before, vec2(1))) ? 0 : texelFetch(r_prepared_input_color, middle, 0).a * (1 - masks.x) * (1 - 0.7 * masks.y);
    vec4 past = pastAt(before);
    if (previousFramePreExposure > 0)
      past.rgb *= preExposure / previousFramePreExposure;

    // With a past to fill the gaps, a pixel need not reach farther than its own sides.
    float narrow = mix(1, min(2 * textureLod(r_upsample_maximum_bias_lut, abs(off) * 2, 0).r, 1.4 / downscaleFactor.x), min(past.a * kept * 0.2, 1));
    // Those round it say which colours the past may have, and whether there is any.
    vec3 sum = vec3(0), mean = vec3(0), square = vec3(0), low = vec3(1e4), high = vec3(-1e4);
    float weight = 0, near = 0, known = 0;
    for (int i = 0; i < 9; i++) {
      vec4 texel = texelFetch(r_prepared_input_color, clamp(middle + ivec2(i % 3, i / 3) - 1, ivec2(0), last), 0);
      vec3 c = texel.rgb;
      vec2 to = off + vec2(i % 3, i / 3) - 1;
      float apart = dot(to, to), w = exp(-apart * narrow * narrow), n = exp(-1.2 * apart);
      sum += c * w;
      weight += w;
      mean += c * n;
      square += c * c * n;
      near += n;
      known += texel.a * n;
      low = min(low, c);
      high = max(high, c);
    }
    mean /= near;
    kept *= known / near;
    vec3 spread = sqrt(max(square / near - mean * mean, 0)), now = sum / weight;

    float pixels = length(way * vec2(displaySize)), moving = min(pixels * 0.05, 1), still = max(1 - pixels, 0), bright = toned(now.x * exposureIn(r_input_exposure));

    // What was found to be thin, and not once only, is held on to while it lasts and stands still, and while the light stays as it was.
    vec2 old = textureLod(r_lock_status, before, 0).rg;
    float light = texelFetch(r_imgMips, clamp(ivec2(uv * vec2(renderSize)) >> (lumaMipLevelToUse + 1), ivec2(0), max(lumaMipDimensions - 1, 0)), lumaMipLevelToUse).r;
    float lock = max(old.x * 0.92 * kept * (1 - smoothstep(0.7, 1.5, abs(light - old.y))), min(texelFetch(rw_new_locks, at, 0).r, old.x * kept + 0.2)) * still;

    // What comes and goes from frame to frame lies between the small pixels: it hasn't changed.
    vec4 lately = textureLod(r_luma_history, before, 0) * kept;
    float flickers = clamp((abs(bright - lately.r) - min(abs(bright - lately.g), abs(bright - lately.b))) * 12, 0, 1) * step(0.001, lately.b);
    flickers = mix(lately.a, flickers, 0.25) * still;
    imageStore(rw_luma_history, at, vec4(bright, lately.rg, flickers));
    lock = max(lock, flickers) * max(1 - 4 * masks.x, 0);

    vec3 earlier = toOpponents(held(past.rgb)), room = spread * mix(1, 4, lock) + 0.002 + 0.4 * min(flickers * 2, 1) * lock, rectified = clamp(earlier, mean - room, mean + room);
    rectified = clamp(rectified, low - lock, high + lock);

    // The farther the past is from what it may be, the less of it counts. Without any, the place within the small pixel matters no more.
    float gathered = min(past.a * kept * max(1 - 8 * dot(abs(earlier - rectified), vec3(1)), 0), mix(14, 6, moving));
    nearest = mix(1, nearest, min(gathered, 1));
    float share = (nearest + 0.02) / (gathered + nearest + 0.02);
    vec3 result = released(max(fromOpponents(mix(rectified, now, kept <= 0 ? 1 : share)), 0));
    imageStore(rw_internal_upscaled_color, at, vec4(result, gathered + nearest));
    imageStore(rw_lock_status, at, vec4(lock, old.x * kept > 0.01 ? mix(old.y, light, 0.1) : light, 0, 0));
#ifndef KW_FFX_FSR3UPSCALER_OPTION_APPLY_SHARPENING
    imageStore(rw_upscaled_output, at, vec4(result, 1));
#endif
  }
}
