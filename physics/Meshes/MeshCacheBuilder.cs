using System.Runtime.InteropServices;

namespace ZPhysx;

/// <summary>Gathers meshes for a cache. In a file the triangle meshes come first, then the convex ones, each kind after its number.</summary>
public sealed class MeshCacheBuilder
{
    readonly record struct Triangles(Vector3[] Vertices, ushort[] Indices);

    readonly Dictionary<int, Triangles> triangleMeshes_ = [];
    readonly Dictionary<int, Vector3[]> convexMeshes_ = [];

    public int TriangleMeshCount => triangleMeshes_.Count;
    public int ConvexMeshCount => convexMeshes_.Count;

    /// <summary>False when there is one of this id; that stays.</summary>
    public bool AddTriangleMesh(int id, ReadOnlySpan<Vector3> vertices, ReadOnlySpan<int> triangles) =>
        triangleMeshes_.TryAdd(id, new(vertices.ToArray(), MeshRecord.Pack(vertices.Length, triangles).ToArray()));

    /// <summary>False when there is one of this id; that stays.</summary>
    public bool AddConvexMesh(int id, ReadOnlySpan<Vector3> points) => convexMeshes_.TryAdd(id, points.ToArray());

    public bool HasTriangleMesh(int id) => triangleMeshes_.ContainsKey(id);
    public bool HasConvexMesh(int id) => convexMeshes_.ContainsKey(id);

    /// <param name="triangles">as they are written: see <see cref="MeshRecord"/></param>
    public bool TryGetTriangleMesh(int id, out ReadOnlySpan<Vector3> vertices, out ReadOnlySpan<ushort> triangles)
    {
        var isThere = triangleMeshes_.TryGetValue(id, out var mesh);
        vertices = mesh.Vertices;
        triangles = mesh.Indices;
        return isThere;
    }

    public bool TryGetConvexMesh(int id, out ReadOnlySpan<Vector3> vertices)
    {
        var isThere = convexMeshes_.TryGetValue(id, out var points);
        vertices = points;
        return isThere;
    }

    public MeshCache Build()
    {
        var cache = new MeshCache();
        foreach (var (id, mesh) in triangleMeshes_)
            cache.AddTriangleMesh(id, mesh.Vertices, mesh.Indices);
        foreach (var (id, points) in convexMeshes_)
            cache.AddConvexMesh(id, points);
        return cache;
    }

    public void WriteToStream(BinaryWriter writer)
    {
        writer.Write(triangleMeshes_.Count);
        foreach (var (id, mesh) in triangleMeshes_)
            MeshRecord.Write(writer, id, mesh.Vertices, mesh.Indices);
        writer.Write(convexMeshes_.Count);
        foreach (var (id, points) in convexMeshes_)
            MeshRecord.Write(writer, id, points);
    }

    public void ReadFromStream(BinaryReader reader)
    {
        for (var left = reader.ReadInt32(); left > 0; left--)
            triangleMeshes_.Add(reader.ReadInt32(), new(Read<Vector3>(reader), Read<ushort>(reader)));
        for (var left = reader.ReadInt32(); left > 0; left--)
            convexMeshes_.Add(reader.ReadInt32(), Read<Vector3>(reader));
    }

    /// <summary>A number that promises more than the stream holds takes no memory.</summary>
    static T[] Read<T>(BinaryReader reader) where T : unmanaged
    {
        var count = reader.ReadInt32();
        if (count < 0 || (long)count * Marshal.SizeOf<T>() > reader.BaseStream.Length - reader.BaseStream.Position)
            throw new InvalidDataException($"The file of collider meshes ends before {count} more numbers.");
        var items = new T[count];
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(items.AsSpan()));
        return items;
    }
}
