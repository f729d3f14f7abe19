# Puts a large picture together from small ones that were taken from points all over their pixels.
compute "Farshore/Upscale"
include "shaders/gathered.glsl"
include "shaders/fsr3.glsl"

# Where each pixel comes from, how much of its past counts, and how bright it is.
kernel "Prepare" 8 8 1 {
  uniform sampler2D r_input_color_jittered, r_input_depth, r_input_pre_depth, r_input_motion_vectors, r_reactive_mask;
  writeonly uniform image2D rw_prepared;
  float distanceOf(float depth) { return 1 / (depth * _Frame[1].x + _Frame[1].y); }
  void main() {
    ivec2 at = ivec2(gl_GlobalInvocationID.xy), size = ivec2(_Sizes.xy), nearest = at;
    if (any(greaterThanEqual(at, size)))
      return;
    float depth = 2, changes = 0;
    for (int i = 0; i < 9; i++) {
      ivec2 beside = clamp(at + ivec2(i % 3, i / 3) - 1, ivec2(0), size - 1);
      float d = texelFetch(r_input_depth, beside, 0).r;
      changes = max(changes, texelFetch(r_reactive_mask, beside, 0).r);
      // The edge of what moves goes with it.
      if (d < depth) {
        depth = d;
        nearest = beside;
      }
    }
    vec2 way = texelFetch(r_input_motion_vectors, nearest, 0).rg, before = (vec2(at) + 0.5) / _Sizes.xy - way;
    float now = distanceOf(texelFetch(r_input_depth, at, 0).r), then = distanceOf(textureLod(r_input_pre_depth, before, 0).r);
    // What stood nearer before hid what is here now.
    float hidden = smoothstep(0.04, 0.12, (now - then) / now);
    imageStore(rw_prepared, at, vec4(way, (1 - hidden) * (1 - changes), brightness(texelFetch(r_input_color_jittered, at, 0).rgb)));
  }
}

kernel "Accumulate" 8 8 1 {
  uniform sampler2D r_input_color_jittered, r_prepared, r_internal_upscaled_color, r_lock_status;
  writeonly uniform image2D rw_internal_upscaled_color, rw_lock_status;
  void main() {
    ivec2 at = ivec2(gl_GlobalInvocationID.xy), size = ivec2(_Sizes.xy);
    if (any(greaterThanEqual(at, ivec2(_Sizes.zw))))
      return;
    vec2 uv = (vec2(at) + 0.5) / _Sizes.zw, there = uv * _Sizes.xy + _Frame[0].xy;
    ivec2 middle = clamp(ivec2(floor(there)), ivec2(0), size - 1);

    // The small pixels round this place, the nearer the more. They also say which colours the past may have.
    vec3 sum = vec3(0), mean = vec3(0), square = vec3(0), low = vec3(9), high = vec3(-9);
    float weight = 0, nearest = 0;
    for (int i = 0; i < 9; i++) {
      ivec2 p = clamp(middle + ivec2(i % 3, i / 3) - 1, ivec2(0), size - 1);
      vec2 off = vec2(middle + ivec2(i % 3, i / 3) - 1) + 0.5 - there;
      vec3 c = toOpponents(texelFetch(r_input_color_jittered, p, 0).rgb);
      float w = lanczos2(min(length(off), 2));
      sum += c * w;
      weight += w;
      nearest = max(nearest, exp(-3 * dot(off, off) * _Sizes.z / _Sizes.x));
      mean += c;
      square += c * c;
      low = min(low, c);
      high = max(high, c);
    }
    mean /= 9;
    vec3 spread = sqrt(max(square / 9 - mean * mean, 0)), now = clamp(sum / max(weight, 0.01), low, high);

    vec4 prepared = texelFetch(r_prepared, middle, 0);
    vec2 before = uv - prepared.xy;
    float kept = prepared.z * float(all(greaterThan(before, vec2(0))) && all(lessThan(before, vec2(1)))) * (1 - _Frame[0].z);
    vec4 past = sharpSample(r_internal_upscaled_color, before, _Sizes.zw);
    // Lines thinner than a small pixel are there in some frames only: they are held on to while they last.
    vec2 held = textureLod(r_lock_status, before, 0).rg * kept;
    const ivec2 ways[4] = ivec2[](ivec2(1, 0), ivec2(0, 1), ivec2(1, 1), ivec2(1, -1));
    float thin = 0;
    for (int i = 0; i < 4; i++) {
      float a = prepared.w - texelFetch(r_prepared, clamp(middle + ways[i], ivec2(0), size - 1), 0).w, b = prepared.w - texelFetch(r_prepared, clamp(middle - ways[i], ivec2(0), size - 1), 0).w;
      thin = max(thin, a * b > 0 ? min(abs(a), abs(b)) : 0);
    }
    float lock = max(held.x * 0.92, smoothstep(0.04, 0.12, thin) * nearest);
    vec3 old = toOpponents(past.rgb), room = spread * mix(1.25, 4, lock) + 0.002, rectified = clamp(old, mean - room, mean + room);
    rectified = mix(rectified, clamp(rectified, low - lock, high + lock), 0.5);

    float moving = clamp(length(prepared.xy * _Sizes.zw) * 0.05, 0, 1), gathered = min(past.a * kept, mix(14, 6, moving)), share = (nearest + 0.02) / (gathered + nearest + 0.02);
    vec3 result = mix(rectified, now, kept <= 0 ? 1 : share);
    imageStore(rw_internal_upscaled_color, at, vec4(max(fromOpponents(result), 0), gathered + nearest));
    imageStore(rw_lock_status, at, vec4(lock, 0, 0, 0));
  }
}

kernel "Sharpen" 8 8 1 {
  uniform sampler2D r_rcas_input;
  writeonly uniform image2D rw_upscaled_output;
  void main() {
    ivec2 at = ivec2(gl_GlobalInvocationID.xy), last = ivec2(_Sizes.zw) - 1;
    if (any(greaterThan(at, last)))
      return;
    vec3 e = texelFetch(r_rcas_input, at, 0).rgb, b = texelFetch(r_rcas_input, min(at + ivec2(0, 1), last), 0).rgb, d = texelFetch(r_rcas_input, max(at - ivec2(1, 0), 0), 0).rgb,
      f = texelFetch(r_rcas_input, min(at + ivec2(1, 0), last), 0).rgb, h = texelFetch(r_rcas_input, max(at - ivec2(0, 1), 0), 0).rgb;
    vec3 low = min(min(b, d), min(f, h)), high = max(max(b, d), max(f, h)), room = max(-min(low, e) / (4 * high + 1e-4), (1 - max(high, e)) / (4 * low - 4 - 1e-4));
    float lobe = clamp(max(room.r, max(room.g, room.b)), -0.1875, 0) * _Frame[0].w;
    imageStore(rw_upscaled_output, at, vec4((lobe * (b + d + f + h) + e) / (4 * lobe + 1), 1));
  }
}

# What was drawn over the solid things.
kernel "Reactive" 8 8 1 {
  uniform sampler2D r_input_opaque_only, r_input_color_jittered;
  writeonly uniform image2D rw_output_autoreactive;
  uniform vec4 _ReactiveParams;  // scale, least difference, highest value
  void main() {
    ivec2 at = ivec2(gl_GlobalInvocationID.xy);
    vec3 solid = texelFetch(r_input_opaque_only, at, 0).rgb, all1 = texelFetch(r_input_color_jittered, at, 0).rgb, off = abs(all1 / (1 + all1) - solid / (1 + solid));
    float change = max(off.r, max(off.g, off.b));
    imageStore(rw_output_autoreactive, at, vec4(change < _ReactiveParams.y ? 0 : min(change * 2 * _ReactiveParams.x, _ReactiveParams.z)));
  }
}
