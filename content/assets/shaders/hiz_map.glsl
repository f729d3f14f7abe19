// Levels of the farthest depths, or of the nearest. A group makes 8 x 8 texels of one level and up to three coarser ones of these.

uniform sampler2D _SrcTextureMip;
layout(r32f) readonly uniform image2D _ParentTextureMip;
writeonly uniform image2D _HizOutput0, _HizOutput1, _HizOutput2, _HizOutput3;
uniform vec4 _HizSrcSize;   // of the picture, and how much of it a texel of the finest level covers

shared float farthest[8][8];

#ifdef KW_CALCULATE_NEAR_DEPTH
#define chosen min
const float Begin = 1;
#else
#define chosen max
const float Begin = 0;
#endif

// Everything under the texel counts, also what it covers only in part.
float hizOfPicture(ivec2 at) {
  ivec2 first = ivec2(floor(vec2(at) * _HizSrcSize.zw)), last = min(ivec2(ceil(vec2(at + 1) * _HizSrcSize.zw)), ivec2(_HizSrcSize.xy)) - 1;
  float depth = Begin;
  for (int y = first.y; y <= last.y; y++)
    for (int x = first.x; x <= last.x; x++)
      depth = chosen(depth, texelFetch(_SrcTextureMip, ivec2(x, y), 0).r);
  return depth;
}

float hizOfParent(ivec2 at) {
  ivec2 p = at * 2;
  return chosen(chosen(imageLoad(_ParentTextureMip, p).r, imageLoad(_ParentTextureMip, p + ivec2(1, 0)).r),
    chosen(imageLoad(_ParentTextureMip, p + ivec2(0, 1)).r, imageLoad(_ParentTextureMip, p + 1).r));
}

// Each step leaves a quarter of the threads with something to do.
bool hizHalve(int size, inout float depth) {
  ivec2 at = ivec2(gl_LocalInvocationID.xy);
  farthest[at.y][at.x] = depth;
  barrier();
  bool works = all(lessThan(at, ivec2(size)));
  if (works) {
    ivec2 p = at * 2;
    depth = chosen(chosen(farthest[p.y][p.x], farthest[p.y][p.x + 1]), chosen(farthest[p.y + 1][p.x], farthest[p.y + 1][p.x + 1]));
  }
  barrier();
  return works;
}

void hizWrite(float depth, int levels) {
  ivec2 at = ivec2(gl_LocalInvocationID.xy), group = ivec2(gl_WorkGroupID.xy);
  imageStore(_HizOutput0, group * 8 + at, vec4(depth));
  if (levels > 1 && hizHalve(4, depth)) imageStore(_HizOutput1, group * 4 + at, vec4(depth));
  if (levels > 2 && hizHalve(2, depth)) imageStore(_HizOutput2, group * 2 + at, vec4(depth));
  if (levels > 3 && hizHalve(1, depth)) imageStore(_HizOutput3, group + at, vec4(depth));
}
