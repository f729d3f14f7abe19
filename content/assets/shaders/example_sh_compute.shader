# How much light comes from where: nine numbers for each colour, summed up in tiles of 8 x 8 directions.
compute "example_sh"
include "shaders/cube.glsl"
kernel "Project" 8 8 1 {
  uniform samplerCube _IrradianceMap;
  uniform ivec2 _SampleSize;
  layout(std430) writeonly buffer _OutputCBuffer { vec4 sums[]; };
  shared vec4 found[64][9];

  void main() {
    uint own = gl_LocalInvocationIndex;
    vec2 at = (vec2(gl_GlobalInvocationID.xy) + 0.5) / vec2(_SampleSize), p = at * 2 - 1;
    float texel = 2.0 / _SampleSize.x, far = 1 + dot(p, p), angle = texel * texel / (far * sqrt(far));
    vec4 c[9];
    for (int i = 0; i < 9; i++)
      c[i] = vec4(0);
    for (int face = 0; face < 6; face++) {
      vec3 d = normalize(wayThrough(float(face), at));
      vec4 light = vec4(textureLod(_IrradianceMap, d, 0).rgb, 0) * angle;
      // What a surface takes of each: all of the even part, two thirds of the slope, a quarter of the rest.
      vec4 level = light * (0.3153916 * 0.25 * (3 * d.z * d.z - 1));
      c[0] += light * 0.2820948 - level * (0.3153916 / 0.2820948);
      c[1] += light * (0.4886025 * 2 / 3 * d.y);
      c[2] += light * (0.4886025 * 2 / 3 * d.z);
      c[3] += light * (0.4886025 * 2 / 3 * d.x);
      c[4] += light * (1.0925485 * 0.25 * d.x * d.y);
      c[5] += light * (1.0925485 * 0.25 * d.y * d.z);
      c[6] += level;
      c[7] += light * (1.0925485 * 0.25 * d.x * d.z);
      c[8] += light * (0.5462742 * 0.25 * (d.x * d.x - d.y * d.y));
    }
    for (int i = 0; i < 9; i++)
      found[own][i] = c[i];
    barrier();
    if (own < 9) {
      vec4 sum = vec4(0);
      for (int i = 0; i < 64; i++)
        sum += found[i][own];
      sums[(gl_WorkGroupID.y * gl_NumWorkGroups.x + gl_WorkGroupID.x) * 9 + own] = sum;
    }
  }
}
