using VeltEngine;

namespace VeltContent.Lands;

/// <summary>Triangles to bump into, as the client's physics reads them.</summary>
static class ColliderMesh
{
    const int MostVertices = ushort.MaxValue - 1;

    /// <exception cref="FormatException">The mesh is empty or too large.</exception>
    public static byte[] Write(ReadOnlySpan<Vector3> vertices, ReadOnlySpan<int> triangles)
    {
        if (vertices.Length is 0 or > MostVertices || triangles.Length == 0)
            throw new FormatException($"a collider has triangles and 1 to {MostVertices} vertices");
        var bytes = new MemoryStream();
        using var into = new BinaryWriter(bytes);
        into.Write(0);
        into.Write(vertices.Length);
        foreach (var v in vertices)
            Write(into, v);
        into.Write(triangles.Length);
        foreach (var index in triangles)
            into.Write((ushort)index);
        return bytes.ToArray();
    }

    public static void Write(BinaryWriter into, Vector3 v)
    {
        into.Write(v.X);
        into.Write(v.Y);
        into.Write(v.Z);
    }
}
