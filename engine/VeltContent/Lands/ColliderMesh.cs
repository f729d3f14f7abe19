using VeltEngine;
using ZPhysx;

namespace VeltContent.Lands;

/// <summary>Triangles to bump into, as the client's physics reads them.</summary>
static class ColliderMesh
{
    /// <exception cref="FormatException">The mesh is empty.</exception>
    public static byte[] Write(ReadOnlySpan<Vector3> vertices, ReadOnlySpan<int> triangles)
    {
        if (vertices.Length == 0 || triangles.Length == 0)
            throw new FormatException("a collider has triangles");
        var bytes = new MemoryStream();
        using var into = new BinaryWriter(bytes);
        MeshRecord.Write(into, 0, vertices, triangles);
        return bytes.ToArray();
    }

    public static void Write(BinaryWriter into, Vector3 v)
    {
        into.Write(v.X);
        into.Write(v.Y);
        into.Write(v.Z);
    }
}
