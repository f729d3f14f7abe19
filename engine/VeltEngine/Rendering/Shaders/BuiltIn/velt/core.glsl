// Vertex streams, camera values and object functions that every shader shares.

uniform mat4 velt_MatrixV, velt_MatrixP, velt_MatrixVP, velt_MatrixInvV, velt_MatrixInvVP;
uniform vec4 _Time;              // seconds: t/20, t, 2t, 3t
uniform vec4 _ScreenParams;      // width, height, 1 + 1/width, 1 + 1/height
uniform vec4 _ProjectionParams;  // 1, near, far, 1/far
uniform vec4 _ZBufferParams;     // linear depth of a texel z: 1 / (z * params.z + params.w) in world units
uniform vec3 _WorldSpaceCameraPos;

#ifdef VELT_CROWD
// Matrices of bones, three rows each, and the values of materials, from where the object says.
#ifdef VELT_IMAGES
layout(rgba32f) readonly restrict uniform imageBuffer velt_Memory;
#define velt_Row(at) imageLoad(velt_Memory, int(at))
#else
uniform samplerBuffer velt_Memory;
#define velt_Row(at) texelFetch(velt_Memory, int(at))
#endif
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
layout(location = 8) in vec4 velt_World[3];
layout(location = 11) in vec4 velt_LastWorld[3];
#define velt_LastPosition velt_Position
#endif
layout(location = 3) in vec4 velt_Color;
layout(location = 4) in vec4 velt_UV0;
layout(location = 5) in vec4 velt_UV1;
layout(location = 6) in vec4 velt_UV2;
layout(location = 7) in vec4 velt_UV3;
layout(location = 15) in uvec2 velt_ObjectSlot;

#ifdef VELT_CROWD
// The slot says where bones and values begin. Before its bones each one has its place, and its last place.
mat4 velt_RowsBefore(uint rows) {
  uint at = velt_ObjectSlot.x - rows;
  return transpose(mat4(velt_Row(at), velt_Row(at + 1u), velt_Row(at + 2u), vec4(0, 0, 0, 1)));
}
#define velt_MatrixM velt_RowsBefore(6u)
#define velt_MatrixPreviousM velt_RowsBefore(3u)
#define velt_ObjectColor vec4(0)
#define velt_ObjectShadowed float(~velt_ObjectSlot.y >> 31u)

mat3x4 velt_Bone;
vec3 velt_Bend(vec4 p) { return p * velt_Bone; }
mat3x4 velt_BoneFrom(uint first) {
  mat3x4 bone;
  uvec4 at = first + velt_Bones * 3u;
  for (uint row = 0u; row < 3u; row++)
    bone[row] = velt_Row(at.x + row) * velt_BoneWeights.x + velt_Row(at.y + row) * velt_BoneWeights.y + velt_Row(at.z + row) * velt_BoneWeights.z + velt_Row(at.w + row) * velt_BoneWeights.w;
  return bone;
}
void velt_Begin() {
  velt_ValuesAt = velt_ObjectSlot.y & 0x7FFFFFFFu;
  velt_Bone = velt_BoneFrom(velt_ObjectSlot.x);
}
// As the bones stood in the last frame.
uniform int velt_RowsToLast;
#define velt_LastPosition (vec4(velt_RestPosition, 1) * velt_BoneFrom(velt_ObjectSlot.x + uint(velt_RowsToLast)))
#else
#define velt_MatrixM transpose(mat4(velt_World[0], velt_World[1], velt_World[2], vec4(0, 0, 0, 1)))
#define velt_MatrixPreviousM transpose(mat4(velt_LastWorld[0], velt_LastWorld[1], velt_LastWorld[2], vec4(0, 0, 0, 1)))
// Of things that are drawn at many places.
#define velt_ObjectColor unpackUnorm4x8(velt_ObjectSlot.y)
// 0 for things on which no shadow falls.
#define velt_ObjectShadowed float(~velt_ObjectSlot.x >> 30u & 1u)
#endif
#define velt_MatrixInvM inverse(velt_MatrixM)

vec3 velt_ObjectToWorld(vec3 p) { return (velt_MatrixM * vec4(p, 1)).xyz; }
vec3 velt_ObjectToWorldNormal(vec3 n) {
  mat3 m = mat3(velt_MatrixM);
  vec3 first = cross(m[1], m[2]);
  // As with the inverse, but for the length.
  return normalize(first * n.x + cross(m[2], m[0]) * n.y + cross(m[0], m[1]) * n.z) * sign(dot(m[0], first));
}
vec3 velt_ObjectToWorldDirection(vec3 d) { return normalize(mat3(velt_MatrixM) * d); }
vec4 velt_ObjectToClip(vec3 p) { return velt_MatrixVP * vec4(velt_ObjectToWorld(p), 1); }
#endif

vec4 velt_WorldToClip(vec3 p) { return velt_MatrixVP * vec4(p, 1); }

vec3 velt_ToLinear(vec3 c) { return mix(c / 12.92, pow((c + 0.055) / 1.055, vec3(2.4)), greaterThan(c, vec3(0.04045))); }
vec3 velt_ToSrgb(vec3 c) { return mix(c * 12.92, 1.055 * pow(c, vec3(1 / 2.4)) - 0.055, greaterThan(c, vec3(0.0031308))); }
