/*
 * Plain struct of transform values; writing one field leaves the others unchanged.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public struct TransformAccess { public Vector3 Position, LocalPosition, LocalScale; public Quaternion Rotation, LocalRotation; public Matrix4x4 LocalToWorld; public bool IsValid; }
