shader "Farshore/Creature/Normal"  queue 1900  fallback "Velt/Error"
properties {
  _Tex0_di  texture2D white   # colours
  _Tex0_id  texture2D black   # how much of the first, second and third dye each texel takes
}
include "velt/core.glsl"
include "shaders/creature/light.glsl"
pass "Creature" tag "Forward" {
  state { cull Back  ztest LessEqual  zwrite on }
  vertex {
    out vec2 uv; out vec3 normal; out vec3 position;
    void main() {
      uv = velt_UV0.xy;
      normal = velt_ObjectToWorldNormal(velt_Normal);
      position = velt_ObjectToWorld(velt_Position);
      gl_Position = velt_WorldToClip(position);
    }
  }
  fragment {
    in vec2 uv; in vec3 normal; in vec3 position;
    layout(location = 0) out vec4 color;
    void main() {
      vec3 albedo = texture(_Tex0_di, uv).rgb;
      color = vec4(creatureLight(albedo, normalize(normal), normalize(_WorldSpaceCameraPos - position)), 1);
    }
  }
}
