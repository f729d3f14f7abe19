using System.Runtime.CompilerServices;

namespace VeltEngine.Physics;

using Quaternion = System.Numerics.Quaternion;
using Vector3 = System.Numerics.Vector3;

/// <summary>Where a mesh stands in the world, and how large.</summary>
readonly struct MeshFrame
{
    readonly Vector3 position, x, y, z, backX, backY, backZ;

    /// <summary>The triangles are turned round again, so that the outside stays outside.</summary>
    readonly bool isMirrored;

    public MeshFrame(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        this.position = position;
        Vector3 right = Vector3.Transform(Vector3.UnitX, rotation), up = Vector3.Transform(Vector3.UnitY, rotation), forward = Vector3.Transform(Vector3.UnitZ, rotation);
        (x, y, z) = (right * scale.X, up * scale.Y, forward * scale.Z);
        (backX, backY, backZ) = (right / scale.X, up / scale.Y, forward / scale.Z);
        isMirrored = scale.X * scale.Y * scale.Z < 0;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Vector3 ToWorld(Vector3 p) => position + x * p.X + y * p.Y + z * p.Z;

    public Vector3 ToMesh(Vector3 p) => WayToMesh(p - position);
    public Vector3 WayToMesh(Vector3 way) => new(Vector3.Dot(way, backX), Vector3.Dot(way, backY), Vector3.Dot(way, backZ));

    /// <summary>Half the size of a box in the space of the mesh that holds the body.</summary>
    public Vector3 ExtentOf(in ConvexShape shape) => new(shape.Reach(backX), shape.Reach(backY), shape.Reach(backZ));

    /// <summary>The box in the world around a box of the mesh.</summary>
    public void Surround(Vector3 min, Vector3 max, out Vector3 middle, out Vector3 extent)
    {
        middle = ToWorld((min + max) / 2);
        var half = (max - min) / 2;
        extent = Vector3.Abs(x) * half.X + Vector3.Abs(y) * half.Y + Vector3.Abs(z) * half.Z;
    }

    /// <summary>A triangle relative to a place in the world, seen from its front.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Corners(TriangleTree tree, int triangle, Vector3 from, out Vector3 a, out Vector3 b, out Vector3 c)
    {
        tree.Corners(triangle, out a, out b, out c);
        var shift = position - from;
        a = shift + x * a.X + y * a.Y + z * a.Z;
        b = shift + x * b.X + y * b.Y + z * b.Z;
        c = shift + x * c.X + y * c.Y + z * c.Z;
        if (isMirrored)
            (b, c) = (c, b);
    }
}
