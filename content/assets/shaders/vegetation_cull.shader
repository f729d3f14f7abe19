# Lists the plants of one kind that are near enough and in view.
compute "Farshore/VegetationCull"
keywords { _HIZ_CULLING }
include "velt/compute.glsl"
include "shaders/hiz_cull.glsl"
include "shaders/plants.glsl"
kernel "Plants" 64 1 1 {
  layout(std430) readonly buffer _CullInputMatrixs { Plant plants[]; };
  VELT_APPEND(uint, _CullOutputIndexs_01);
  uniform vec4 _CameraFrustumPlanes[6];
  uniform vec4 _CenterPos;
  uniform vec4 _PlantSize;   // how far the largest reaches to the side and up
  uniform int _CullInputCount;

  void main() {
    uint i = gl_GlobalInvocationID.x;
    if (int(i) >= _CullInputCount) return;
    Plant plant = plants[i];
    float size = plantSize(plant, _CenterPos.xyz) * length(vec2(plant.sine, plant.cosine));
    if (size <= 0) return;
    vec3 side = vec3(_PlantSize.x * size, 0, _PlantSize.x * size), low = plantPlace(plant) - side, high = low + 2 * side + vec3(0, _PlantSize.y * size, 0);
    for (int p = 0; p < 6; p++)
      if (dot(_CameraFrustumPlanes[p].xyz, mix(low, high, greaterThan(_CameraFrustumPlanes[p].xyz, vec3(0)))) + _CameraFrustumPlanes[p].w < 0) return;
  #ifdef KW_HIZ_CULLING
    if (hizHides(low, high)) return;
  #endif
    velt_append(_CullOutputIndexs_01, i)
  }
}
