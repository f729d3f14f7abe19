// Vertex streams, camera values and object functions that every shader shares.

uniform mat4 velt_MatrixV, velt_MatrixP, velt_MatrixVP, velt_MatrixInvV, velt_MatrixInvVP;
uniform vec4 _Time;              // seconds: t/20, t, 2t, 3t
uniform vec4 _ScreenParams;      // width, height, 1 + 1/width, 1 + 1/height
uniform vec4 _ProjectionParams;  // 1, near, far, 1/far
uniform vec4 _ZBufferParams;     // linear depth of a texel z: 1 / (z * params.z + params.w) in world units
uniform vec3 _WorldSpaceCameraPos;

struct velt_Object { mat4 world; mat4 inverse; mat4 previous; uint layers, color; };
layout(std430, binding = 0) readonly buffer velt_Objects { velt_Object velt_ObjectList[]; };

#ifdef VELT_CROWD
// Matrices of bones, three rows each, and the values of materials, from where the object says.
layout(std430, binding = 7) readonly buffer velt_Memory { vec4 velt_Rows[]; };
#ifndef VELT_VERTEX
flat in uint velt_ValuesAt;
#endif
#endif

#ifdef VELT_VERTEX
#ifdef VELT_CROWD
layout(location = 0) in vec3 velt_RestPosition;
layout(location = 1) in vec3 velt_RestNormal;
layout(location = 2) in vec4 velt_RestTangent;
layout(location = 8) in vec4 velt_BoneWeights;
layout(location = 9) in uvec4 velt_Bones;
flat out uint velt_ValuesAt;
#define velt_Position velt_Bend(vec4(velt_RestPosition, 1))
#define velt_Normal velt_Bend(vec4(velt_RestNormal, 0))
#define velt_Tangent vec4(velt_Bend(vec4(velt_RestTangent.xyz, 0)), velt_RestTangent.w)
#else
layout(location = 0) in vec3 velt_Position;
layout(location = 1) in vec3 velt_Normal;
layout(location = 2) in vec4 velt_Tangent;
#endif
layout(location = 3) in vec4 velt_Color;
layout(location = 4) in vec4 velt_UV0;
layout(location = 5) in vec4 velt_UV1;
layout(location = 6) in vec4 velt_UV2;
layout(location = 7) in vec4 velt_UV3;
layout(location = 15) in uvec2 velt_ObjectSlot;

#ifdef VELT_CROWD
// The slot says where bones and values begin. Before its bones each one has its place, the way back, and its last place.
mat4 velt_RowsBefore(uint rows) {
  uint at = velt_ObjectSlot.x - rows;
  return transpose(mat4(velt_Rows[at], velt_Rows[at + 1u], velt_Rows[at + 2u], vec4(0, 0, 0, 1)));
}
#define velt_MatrixM velt_RowsBefore(9u)
#define velt_MatrixInvM velt_RowsBefore(6u)
#define velt_MatrixPreviousM velt_RowsBefore(3u)
#define velt_ObjectColor vec4(0)
#define velt_ObjectShadowed float(~velt_ObjectSlot.y >> 31u)

mat3x4 velt_Bone;
vec3 velt_Bend(vec4 p) { return p * velt_Bone; }
void velt_Begin() {
  velt_ValuesAt = velt_ObjectSlot.y & 0x7FFFFFFFu;
  uvec4 at = velt_ObjectSlot.x + velt_Bones * 3u;
  for (uint row = 0u; row < 3u; row++)
    velt_Bone[row] = velt_Rows[at.x + row] * velt_BoneWeights.x + velt_Rows[at.y + row] * velt_BoneWeights.y + velt_Rows[at.z + row] * velt_BoneWeights.z + velt_Rows[at.w + row] * velt_BoneWeights.w;
}
#else
#define velt_ObjectIndex (velt_ObjectSlot.x + velt_ObjectSlot.y * uint(gl_InstanceID))
#define velt_MatrixM velt_ObjectList[velt_ObjectIndex].world
#define velt_MatrixInvM velt_ObjectList[velt_ObjectIndex].inverse
// Of things that are drawn at many places.
#define velt_ObjectColor unpackUnorm4x8(velt_ObjectList[velt_ObjectIndex].color)
// 0 for things on which no shadow falls.
#define velt_ObjectShadowed float(~velt_ObjectList[velt_ObjectIndex].layers >> 30u & 1u)
#define velt_MatrixPreviousM velt_ObjectList[velt_ObjectIndex].previous
#endif

vec3 velt_ObjectToWorld(vec3 p) { return (velt_MatrixM * vec4(p, 1)).xyz; }
vec3 velt_ObjectToWorldNormal(vec3 n) { return normalize(n * mat3(velt_MatrixInvM)); }
vec3 velt_ObjectToWorldDirection(vec3 d) { return normalize(mat3(velt_MatrixM) * d); }
vec4 velt_ObjectToClip(vec3 p) { return velt_MatrixVP * vec4(velt_ObjectToWorld(p), 1); }
#endif

vec4 velt_WorldToClip(vec3 p) { return velt_MatrixVP * vec4(p, 1); }

vec3 velt_ToLinear(vec3 c) { return mix(c / 12.92, pow((c + 0.055) / 1.055, vec3(2.4)), greaterThan(c, vec3(0.04045))); }
vec3 velt_ToSrgb(vec3 c) { return mix(c * 12.92, 1.055 * pow(c, vec3(1 / 2.4)) - 0.055, greaterThan(c, vec3(0.0031308))); }
