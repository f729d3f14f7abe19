# What the water mirrors, out of the picture itself: every pixel above the water is moved to where its mirror image stands.
compute "Farshore/WaterSSPR"
keywords { _RENDER_SKY }
kernel "CSAtomicClear" 8 8 1 {
  layout(std430) writeonly buffer _SSPRHashBuffer { uint sources[]; };
  uniform vec4 _SSPRParams01;   // width, height, height of the water, blur
  void main() {
    uvec2 at = gl_GlobalInvocationID.xy;
    if (all(lessThan(at, uvec2(_SSPRParams01.xy)))) sources[at.y * uint(_SSPRParams01.x) + at.x] = 0xffffffffu;
  }
}

kernel "CSAtomicMain" 8 8 1 {
  layout(std430) buffer _SSPRHashBuffer { uint sources[]; };
  uniform sampler2D _SceneDepthTex;
  uniform mat4 _VPMatrix, _InverseVPMatrix;
  uniform vec4 _SSPRParams01;
  void main() {
    uvec2 at = gl_GlobalInvocationID.xy;
    if (any(greaterThanEqual(at, uvec2(_SSPRParams01.xy)))) return;
    vec2 uv = (vec2(at) + 0.5) / _SSPRParams01.xy;
    float depth = textureLod(_SceneDepthTex, uv, 0).r;
    if (depth >= 1) return;   // the sky, which water knows itself
    vec4 p = _InverseVPMatrix * vec4(vec3(uv, depth) * 2 - 1, 1);
    p /= p.w;
    if (p.y < _SSPRParams01.z + 0.05) return;
    vec4 mirrored = _VPMatrix * vec4(p.x, 2 * _SSPRParams01.z - p.y, p.z, 1);
    vec2 there = (mirrored.xy / mirrored.w * 0.5 + 0.5) * _SSPRParams01.xy;
    if (mirrored.w <= 0 || any(lessThan(there, vec2(0))) || any(greaterThanEqual(there, _SSPRParams01.xy))) return;
    // Of several that fall on one place the lowest hides the others.
    atomicMin(sources[uint(there.y) * uint(_SSPRParams01.x) + uint(there.x)], at.y << 16 | at.x);
  }
}

kernel "CSAtomicResolveColor" 8 8 1 {
  layout(std430) readonly buffer _SSPRHashBuffer { uint sources[]; };
  uniform sampler2D _SceneColorTexture;
  layout(rgba16f) uniform image2D _TargetTex;
  uniform vec4 _SSPRParams01, _SSPRParams02;   // where it fades towards the upper edge of the picture
  void main() {
    ivec2 at = ivec2(gl_GlobalInvocationID.xy), size = ivec2(_SSPRParams01.xy);
    if (any(greaterThanEqual(at, size))) return;
    // Pixels that are drawn apart leave gaps of a row or two.
    uint source = 0xffffffffu;
    const ivec2 near[7] = ivec2[](ivec2(0), ivec2(0, 1), ivec2(0, -1), ivec2(1, 0), ivec2(-1, 0), ivec2(0, 2), ivec2(0, -2));
    for (int i = 0; i < 7 && source == 0xffffffffu; i++) {
      ivec2 p = clamp(at + near[i], ivec2(0), size - 1);
      source = sources[p.y * size.x + p.x];
    }
    vec4 c = vec4(0);
    if (source != 0xffffffffu) {
      vec2 uv = (vec2(source & 0xffffu, source >> 16) + 0.5) / _SSPRParams01.xy;
      float share = smoothstep(_SSPRParams02.x, _SSPRParams02.y, 1 - uv.y);
      c = vec4(textureLod(_SceneColorTexture, uv, 0).rgb * share, share);
    }
  #ifdef KW_RENDER_SKY
    c += (1 - c.a) * imageLoad(_TargetTex, at);
  #endif
    imageStore(_TargetTex, at, c);
  }
}

# Gaps in each square of four take the colour of the rest.
kernel "CSFill" 8 8 1 {
  layout(rgba16f) uniform image2D _TargetTex;
  uniform vec4 _SSPRParams01;
  void main() {
    ivec2 first = ivec2(gl_GlobalInvocationID.xy) * 2;
    if (any(greaterThanEqual(first + 1, ivec2(_SSPRParams01.xy)))) return;
    vec4 seen[4], sum = vec4(0);
    float count = 0;
    for (int i = 0; i < 4; i++) {
      seen[i] = imageLoad(_TargetTex, first + ivec2(i & 1, i >> 1));
      if (seen[i].a > 0) { sum += seen[i]; count++; }
    }
    if (count == 0) return;
    for (int i = 0; i < 4; i++)
      if (seen[i].a == 0) imageStore(_TargetTex, first + ivec2(i & 1, i >> 1), sum / count);
  }
}

kernel "CSBlur" 8 8 1 {
  uniform sampler2D _SourceTex;
  writeonly uniform image2D _TargetTex;
  uniform vec4 _BaseTex_TexelSize, _SSPRParams01;
  void main() {
    ivec2 at = ivec2(gl_GlobalInvocationID.xy);
    if (any(greaterThanEqual(at, ivec2(_BaseTex_TexelSize.zw)))) return;
    vec2 uv = (vec2(at) + 0.5) * _BaseTex_TexelSize.xy, off = _BaseTex_TexelSize.xy * 0.5 * _SSPRParams01.w;
    imageStore(_TargetTex, at, 0.25 * (textureLod(_SourceTex, uv + off * vec2(0.4, 1), 0) + textureLod(_SourceTex, uv + off * vec2(1, -0.4), 0)
      + textureLod(_SourceTex, uv - off * vec2(0.4, 1), 0) + textureLod(_SourceTex, uv - off * vec2(1, -0.4), 0)));
  }
}
