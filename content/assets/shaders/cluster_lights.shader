# Lists the lamps that reach each part of the view: 16 x 16 tiles, and 16 steps into the distance of which two double it.
compute "Farshore/ClusterLights"
kernel "Bin" 8 8 1 {
  uniform writeonly image2D _ClusterLightCullingResult;  // four texels for each part, with the numbers of up to 16 lamps, counted from 1
  uniform mat4 _CameraVpInv;
  uniform vec4 _CameraNearFar;
  uniform vec4 g_AddLightColorsMobile[64], g_AddLightDirectionsMobile[64];  // reach, place
  uniform int g_MultiLightCount;

  const int tiles = 16, steps = 16;

  vec3 corner(vec2 at, float away) {
    float near = _CameraNearFar.x, far = _CameraNearFar.y;
    return (_CameraVpInv * vec4((at / tiles * 2 - 1) * away, ((far + near) * away - 2 * far * near) / (far - near), away)).xyz;
  }

  void main() {
    ivec2 id = ivec2(gl_GlobalInvocationID.xy), tile = ivec2(id.x, id.y % tiles);
    int depth = id.y / tiles;
    float from = depth == 0 ? _CameraNearFar.x : exp2(depth * 0.5), to = depth == steps - 1 ? _CameraNearFar.y : exp2((depth + 1) * 0.5);
    vec3 low = vec3(1e9), high = vec3(-1e9);
    for (int i = 0; i < 8; i++) {
      vec3 p = corner(vec2(tile + ivec2(i & 1, i >> 1 & 1)), i < 4 ? from : to);
      low = min(low, p);
      high = max(high, p);
    }
    vec4 found = vec4(0);
    int count = 0;
    for (int i = 0; i < g_MultiLightCount && count < 16; i++) {
      vec3 lamp = g_AddLightDirectionsMobile[i].xyz, off = clamp(lamp, low, high) - lamp;
      if (dot(off, off) > g_AddLightColorsMobile[i].w * g_AddLightColorsMobile[i].w) continue;
      found[count % 4] = float(i + 1) / 255;
      if (++count % 4 == 0) {
        imageStore(_ClusterLightCullingResult, ivec2(id.x * 4 + count / 4 - 1, id.y), found);
        found = vec4(0);
      }
    }
    for (int i = count / 4; i < 4; i++) {
      imageStore(_ClusterLightCullingResult, ivec2(id.x * 4 + i, id.y), found);
      found = vec4(0);
    }
  }
}
