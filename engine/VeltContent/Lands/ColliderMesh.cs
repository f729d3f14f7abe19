using System.Runtime.InteropServices;
using VeltEngine.Physics;
using ZPhysx;
using Vector3 = VeltEngine.Vector3;

namespace VeltContent.Lands;

/// <summary>Triangles to bump into, as the client's physics reads them: divided for searches already, which takes longer than to read them.</summary>
static class ColliderMesh
{
    /// <exception cref="FormatException">The mesh is empty.</exception>
    public static byte[] Write(ReadOnlySpan<Vector3> vertices, ReadOnlySpan<int> triangles)
    {
        if (vertices.Length == 0 || triangles.Length == 0)
            throw new FormatException("a collider has triangles");
        // The same bytes each time.
        var tree = new TriangleTree(MemoryMarshal.Cast<Vector3, System.Numerics.Vector3>(vertices).ToArray(), triangles.ToArray(), isShared: false);
        var bytes = new MemoryStream();
        using var into = new BinaryWriter(bytes);
        MeshRecord.Write(into, 0, vertices, tree.Indices);
        MeshRecord.WriteShape(into, tree.Shape);
        return bytes.ToArray();
    }

    public static void Write(BinaryWriter into, Vector3 v)
    {
        into.Write(v.X);
        into.Write(v.Y);
        into.Write(v.Z);
    }
}
