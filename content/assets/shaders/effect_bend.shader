# Hot or pressed air: it bends what is seen through it.
shader "Farshore/Effect/Bend"  queue Transparent
properties {
  _AniIndex float 1     # how large it is
  _ClipOS   float 1     # how much of it shows in the course of its life
  _Clip     float 1
  _Strength float 0.05  # share of the picture's height
  _Width    float 2.5   # the larger, the narrower its edge
}
include "velt/core.glsl"
pass "Bend" tag "AfterTransparent" {
  state { zwrite off }
  vertex {
    out vec3 normal, toEye;
    void main() {
      vec3 world = velt_ObjectToWorld(velt_Position * _AniIndex);
      normal = velt_ObjectToWorldDirection(normalize(velt_Position));
      toEye = _WorldSpaceCameraPos - world;
      gl_Position = velt_WorldToClip(world);
    }
  }
  fragment {
    uniform sampler2D _CameraColorTransparent;
    in vec3 normal, toEye;
    layout(location = 0) out vec4 color;
    void main() {
      vec3 n = normalize(normal);
      float edge = max(1 - abs(dot(n, normalize(toEye))), 0), bend = 4 * pow(edge, _Width) * (1 - edge) * _Strength * _ClipOS * _Clip;
      vec2 size = vec2(textureSize(_CameraColorTransparent, 0)), way = (mat3(velt_MatrixV) * n).xy;
      color = vec4(textureLod(_CameraColorTransparent, (gl_FragCoord.xy - way * bend * size.y) / size, 0).rgb, 1);
    }
  }
}
