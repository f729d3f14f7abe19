# Writes 1 for every box that lies wholly behind the picture and not near the player, and adds 2 where no shadow of it can be seen.
compute "Farshore/HizCull"
include "shaders/hiz_cull.glsl"
kernel "Boxes" 64 1 1 {
  layout(std430) readonly buffer _CullInput { float boxes[]; };   // six numbers each, the least first
  layout(std430) writeonly buffer _CullResult { uint hidden[]; };
  uniform vec4 _HizSafeSphere;
  uniform int _CullCount;

  void main() {
    int i = int(gl_GlobalInvocationID.x);
    if (i >= _CullCount) return;
    int at = i * 6;
    vec3 low = vec3(boxes[at], boxes[at + 1], boxes[at + 2]), high = vec3(boxes[at + 3], boxes[at + 4], boxes[at + 5]);
    vec3 off = clamp(_HizSafeSphere.xyz, low, high) - _HizSafeSphere.xyz;
    hidden[i] = dot(off, off) >= _HizSafeSphere.w && hizHides(low, high) ? 1u : 0u;
  }
}
kernel "Casters" 64 1 1 {
  layout(std430) readonly buffer _CullInput { float boxes[]; };
  layout(std430) buffer _CullResult { uint hidden[]; };
  uniform vec4 _HizSafeSphere;
  uniform int _CullCount;

  void main() {
    int i = int(gl_GlobalInvocationID.x);
    if (i >= _CullCount) return;
    int at = i * 6;
    vec3 low = vec3(boxes[at], boxes[at + 1], boxes[at + 2]), high = vec3(boxes[at + 3], boxes[at + 4], boxes[at + 5]);
    vec3 off = clamp(_HizSafeSphere.xyz, low, high) - _HizSafeSphere.xyz;
    if (dot(off, off) >= _HizSafeSphere.w && hizShadowHides(low, high)) hidden[i] |= 2u;
  }
}
