# Lists the lamps that reach each part of the view, and the places whose surroundings are mirrored there: tiles across it, and steps into the distance that lie side by side in a square.
compute "Farshore/ClusterLights"
kernel "Bin" 8 8 1 {
  uniform writeonly image2D _ClusterLightCullingResult;  // a square of texels for each part, each with the numbers of four lamps, counted from 1; right of it those of the places
  uniform mat4 _CameraVpInv;
  uniform vec4 _CameraNearFar;
  uniform vec4 _ClusterLightInfo;  // texels of a part along a side, 1 / tiles, tiles along a side
  uniform vec4 _ZBinningInfo;      // metres of a step, steps along a side of the square, where the first begins
  uniform vec4 g_AddLightColorsMobile[64], g_AddLightDirectionsMobile[64];  // reach, place
  uniform int g_MultiLightCount;
  uniform float _ClusterLightInfo2;  // texels of a part across, with those of the places
  uniform vec4 _ReflectionCapturePositionAndRadius[64];
  uniform float _ReflectionCaptureCount;

  vec3 corner(vec2 at, float away) {
    float near = _CameraNearFar.x, far = _CameraNearFar.y;
    return (_CameraVpInv * vec4((at * _ClusterLightInfo.y * 2 - 1) * away, ((far + near) * away - 2 * far * near) / (far - near), away)).xyz;
  }

  void main() {
    ivec3 id = ivec3(gl_GlobalInvocationID);
    int side = int(_ZBinningInfo.y), texels = int(_ClusterLightInfo.x), across = int(_ClusterLightInfo2), most = texels * texels * 4;
    ivec2 place = (ivec2(id.z % side, id.z / side) * int(_ClusterLightInfo.z) + id.xy) * ivec2(across, texels);
    float from = _ZBinningInfo.z + _ZBinningInfo.x * id.z, to = id.z == side * side - 1 ? max(_CameraNearFar.y, from) : from + _ZBinningInfo.x;
    vec3 low = vec3(1e9), high = vec3(-1e9);
    for (int i = 0; i < 8; i++) {
      vec3 p = corner(vec2(id.xy + ivec2(i & 1, i >> 1 & 1)), i < 4 ? from : to);
      low = min(low, p);
      high = max(high, p);
    }
    vec4 found = vec4(0);
    int count = 0;
    for (int i = 0; i < g_MultiLightCount && count < most; i++) {
      vec3 lamp = g_AddLightDirectionsMobile[i].xyz, off = clamp(lamp, low, high) - lamp;
      if (dot(off, off) > g_AddLightColorsMobile[i].w * g_AddLightColorsMobile[i].w) continue;
      found[count % 4] = float(i + 1) / 255;
      if (++count % 4 == 0) {
        imageStore(_ClusterLightCullingResult, place + ivec2((count / 4 - 1) % texels, (count / 4 - 1) / texels), found);
        found = vec4(0);
      }
    }
    for (int i = count / 4; i < texels * texels; i++) {
      imageStore(_ClusterLightCullingResult, place + ivec2(i % texels, i / texels), found);
      found = vec4(0);
    }

    int columns = across - texels;
    place.x += texels;
    most = columns * texels * 4;
    count = 0;
    for (int i = 0; i < int(_ReflectionCaptureCount) && count < most; i++) {
      vec4 taken = _ReflectionCapturePositionAndRadius[i];
      vec3 off = clamp(taken.xyz, low, high) - taken.xyz;
      if (dot(off, off) > taken.w * taken.w) continue;
      found[count % 4] = float(i + 1) / 255;
      if (++count % 4 == 0) {
        imageStore(_ClusterLightCullingResult, place + ivec2((count / 4 - 1) % columns, (count / 4 - 1) / columns), found);
        found = vec4(0);
      }
    }
    for (int i = count / 4; i < columns * texels; i++) {
      imageStore(_ClusterLightCullingResult, place + ivec2(i % columns, i / columns), found);
      found = vec4(0);
    }
  }
}
