# Where the sun would see what the camera sees: a box for each part of the picture, from the nearest thing in it to the farthest.
shader "Farshore/PPS/ShadowMask"
include "velt/core.glsl"
pass "ShadowMask" {
  state { cull Off  ztest GreaterEqual }
  vertex {
    uniform sampler2D _NearDepthTexture, _FarDepthTexture;
    uniform mat4 _ViewCameraVPMatrixInv, _DrawCameraVPMatrix;
    uniform vec4 _TileSize, _CameraNearFar, _ViewCameraZBufferParams;   // the third of the distances is where shadows end
    uniform int _MipLevel;
    flat out float deepest;

    vec4 toLight(vec2 uv, float depth) {
      vec4 world = _ViewCameraVPMatrixInv * vec4(vec3(uv, depth) * 2 - 1, 1);
      return _DrawCameraVPMatrix * vec4(world.xyz / world.w, 1);
    }

    void main() {
      int side = int(_TileSize.z);
      ivec2 tile = ivec2(gl_InstanceID % side, gl_InstanceID / side);
      float end = (1 / _CameraNearFar.z - _ViewCameraZBufferParams.w) / _ViewCameraZBufferParams.z;
      float from = texelFetch(_NearDepthTexture, tile, _MipLevel).r, to = min(texelFetch(_FarDepthTexture, tile, _MipLevel).r, end);
      if (from >= to) {
        gl_Position = vec4(0, 0, 2, 1);
        deepest = 0;
        return;
      }
      // As deep everywhere as the deepest corner: a shadow too many costs little, a missing one is seen.
      deepest = 0;
      for (int i = 0; i < 8; i++)
        deepest = max(deepest, toLight((vec2(tile) + vec2(i & 1, i >> 1 & 1)) * _TileSize.xy, (i & 4) == 0 ? from : to).z * 0.5 + 0.5);
      deepest = clamp(deepest, 0, 1);
      vec3 corner = velt_Position + 0.5;
      gl_Position = vec4(toLight((vec2(tile) + corner.xy) * _TileSize.xy, mix(from, to, corner.z)).xy, deepest * 2 - 1, 1);
    }
  }
  fragment {
    flat in float deepest;
    layout(location = 0) out vec4 color;
    void main() { color = vec4(deepest); }
  }
}
pass "SceneDebug" {
  state { cull Off  ztest Always  zwrite off  blend SourceAlpha OneMinusSourceAlpha }
  vertex {
    uniform sampler2D _NearDepthTexture, _FarDepthTexture;
    uniform mat4 _ViewCameraVPMatrixInv, _DrawCameraVPMatrix;
    uniform vec4 _TileSize;
    uniform int _MipLevel;
    flat out vec3 tint;
    void main() {
      int side = int(_TileSize.z);
      ivec2 tile = ivec2(gl_InstanceID % side, gl_InstanceID / side);
      float from = texelFetch(_NearDepthTexture, tile, _MipLevel).r, to = texelFetch(_FarDepthTexture, tile, _MipLevel).r;
      vec3 corner = velt_Position * 0.95 + 0.5;
      vec4 world = _ViewCameraVPMatrixInv * vec4(vec3((vec2(tile) + corner.xy) * _TileSize.xy, mix(from, to, corner.z)) * 2 - 1, 1);
      gl_Position = _DrawCameraVPMatrix * vec4(world.xyz / world.w, 1);
      // From where all is near to where all is far.
      tint = vec3(1 - from, to - from, from);
    }
  }
  fragment {
    flat in vec3 tint;
    layout(location = 0) out vec4 color;
    void main() { color = vec4(tint, 0.15); }
  }
}
