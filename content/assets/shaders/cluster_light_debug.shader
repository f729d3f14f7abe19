# How many lamps are listed for each place, as a colour over the picture.
shader "Farshore/PPS/ClusterLightDebug"
include "velt/core.glsl"
pass "Count" {
  state { cull Off  ztest Always  zwrite off  blend SourceAlpha OneMinusSourceAlpha }
  vertex   { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2D _CameraDepthTexture, g_lightAreaTex, _ClusterLightCullingReadOnly;
    uniform vec4 g_lightAreaPos, g_lightAreaSize, _ClusterLightInfo, _ZBinningInfo, _DebugShaderColorArray[16];
    uniform mat4 _CameraVp, _CameraVpInv;
    uniform int g_UseClusterLight, _DebugShaderColorArraySize;
    uniform float _ClusterLightInfo2, _ClusterLightDebugColorAlpha, _ClusterLightDebugMode4PlusOne;
    in vec2 uv;
    layout(location = 0) out vec4 color;

    int lampsIn(vec4 numbers) { return int(dot(vec4(greaterThan(numbers, vec4(0))), vec4(1))); }

    void main() {
      vec4 place = _CameraVpInv * vec4(vec3(uv, texelFetch(_CameraDepthTexture, ivec2(gl_FragCoord.xy), 0).r) * 2 - 1, 1);
      vec3 world = place.xyz / place.w;
      int count = 0;
      if (g_UseClusterLight == 0)
        count = lampsIn(textureLod(g_lightAreaTex, (world.xz - g_lightAreaPos.xz) / g_lightAreaSize.xz, 0));
      else {
        vec4 seen = _CameraVp * vec4(world, 1);
        int side = int(_ZBinningInfo.y), step = clamp(int((seen.w - _ZBinningInfo.z) / _ZBinningInfo.x), 0, side * side - 1), texels = int(_ClusterLightInfo.x), parts = int(_ClusterLightInfo.z);
        ivec2 at = (ivec2(step % side, step / side) * parts + clamp(ivec2((seen.xy / seen.w * 0.5 + 0.5) * parts), 0, parts - 1)) * ivec2(_ClusterLightInfo2, texels);
        for (int i = 0; i < texels * texels; i++)
          count += lampsIn(texelFetch(_ClusterLightCullingReadOnly, at + ivec2(i % texels, i / texels), 0));
      }
      if (_ClusterLightDebugMode4PlusOne > 0)
        count = (count + 3) / 4;
      color = vec4(_DebugShaderColorArray[min(count, _DebugShaderColorArraySize - 1)].rgb, _ClusterLightDebugColorAlpha);
    }
  }
}
