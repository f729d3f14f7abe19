using System.Runtime.InteropServices;

namespace Orvex.Physx;

/// <summary>The form of a node's collider, before the node's own size. Which fields count depends on the kind of collider.</summary>
[StructLayout(LayoutKind.Explicit)]
public struct NodeShapeInfo
{
    [FieldOffset(0)] public Vector3 BoxSize;
    [FieldOffset(0)] public float Radius;

    /// <summary>From cap to cap.</summary>
    [FieldOffset(4)] public float Height;

    /// <summary>The axis along which it stands: 0 is x, 1 is y, 2 is z.</summary>
    [FieldOffset(8)] public int CapsuleDirection;

    /// <summary>Seen from the node.</summary>
    [FieldOffset(12)] public Vector3 Center;

    public static NodeShapeInfo Box(Vector3 center, Vector3 size) => new() { BoxSize = size, Center = center };
    public static NodeShapeInfo Sphere(Vector3 center, float radius) => new() { Radius = radius, Center = center };
    public static NodeShapeInfo Capsule(Vector3 center, float radius, float height, int direction) =>
        new() { Radius = radius, Height = height, CapsuleDirection = direction, Center = center };
}
