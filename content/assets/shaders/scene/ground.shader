shader "Scene/Ground"  queue Geometry  fallback "Velt/Error"
properties {
  _GroundMap texture2D white
  _TintMap texture2D white
  _Layer0 texture2D white
  _Layer1 texture2D white
  _Layer2 texture2D white
  _Layer3 texture2D white
  _LayerRepeat vector 1 1 1 1   # metres
  _LandSize vector 1 1 1 0      # width, depth, metres between texels of the ground map
}
include "velt/core.glsl"
include "shaders/scene/light.glsl"
pass "Forward" tag "Forward" {
  state { cull Back  ztest LessEqual  zwrite on  blend off }
  vertex {
    out vec2 land; out vec3 normal, world;
    void main() { land = velt_UV0.xy; normal = velt_ObjectToWorldNormal(velt_Normal); world = velt_ObjectToWorld(velt_Position); gl_Position = velt_WorldToClip(world); }
  }
  fragment {
    in vec2 land; in vec3 normal, world;
    layout(location = 0) out vec4 color;
    void main() {
        vec2 map = (land / _LandSize.z + 0.5) / (_LandSize.xy / _LandSize.z + 1);
        vec4 weight = texture(_GroundMap, map);
        weight /= max(dot(weight, vec4(1)), 0.001);
        vec3 albedo = weight.x * texture(_Layer0, land / _LayerRepeat.x).rgb + weight.y * texture(_Layer1, land / _LayerRepeat.y).rgb
            + weight.z * texture(_Layer2, land / _LayerRepeat.z).rgb + weight.w * texture(_Layer3, land / _LayerRepeat.w).rgb;
        albedo *= texture(_TintMap, map).rgb * (255.0 / 128.0);
        color = vec4(scene_Fog(albedo * scene_Light(normalize(normal)), distance(world, _WorldSpaceCameraPos)), 1);
    }
  }
}
