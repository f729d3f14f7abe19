/*
 * Cooks triangle meshes from plain arrays or from a stored record, and reads them back. The Create
 * overloads all come down to a CreateMesh, which returns a bare handle, and Own wraps that handle
 * or turns 0 into null. Whoever calls CreateMesh directly holds the bare handle and has to check
 * for 0.
 */
using static VeltEngine.Physics.PhysicsLibrary;

namespace ZPhysx;

public sealed unsafe class TriangleMesh(nint handle) : MeshBase(handle)
{
    /// <summary>Null when no mesh can be made of the triangles.</summary>
    public static TriangleMesh? Create(int id, ReadOnlySpan<Vector3> vertices, ReadOnlySpan<ushort> triangles, bool fastCook) => Own(CreateMesh(id, vertices, triangles, fastCook));

    /// <summary>
    /// Packs the indices to 16 bits first, then goes the way of the ushort overload.
    /// </summary>
    public static TriangleMesh? Create(int id, ReadOnlySpan<Vector3> vertices, ReadOnlySpan<int> triangles, bool fastCook) =>
        Create(id, vertices, MeshRecord.Pack(vertices.Length, triangles), fastCook);

    /// <summary>From a record, null when it is damaged.</summary>
    public static TriangleMesh? Create(ReadOnlySpan<byte> buffer, bool fastCook) => Own(CreateMesh(buffer, fastCook));

    public static nint CreateMesh(ReadOnlySpan<byte> buffer, bool fastCook)
    {
        if (!MeshRecord.TryRead(buffer, false, out var record))
            return 0;
        // Without a shape the record is cooked like plain arrays. With one it goes to the divided
        // call, which takes no fastCook, so the flag has no effect there.
        if (record.Shape.IsEmpty)
            return CreateMesh(record.Id, record.Vertices, record.Indices, fastCook);
        fixed (Vector3* v = record.Vertices)
        fixed (ushort* i = record.Indices)
        fixed (int* shape = record.Shape)
            return trianglemesh_create_divided(record.Id, v, (uint)record.Vertices.Length, i, (uint)record.Indices.Length, shape, (uint)record.Shape.Length);
    }

    public static nint CreateMesh(int id, ReadOnlySpan<Vector3> vertices, ReadOnlySpan<ushort> triangles, bool fastCook)
    {
        // The arrays are pinned for the call alone; an empty span gives a null pointer with length
        // 0.
        fixed (Vector3* v = vertices)
        fixed (ushort* i = triangles)
            return fastCook
                ? trianglemesh_create_fast(id, v, (uint)vertices.Length, i, (uint)triangles.Length)
                : trianglemesh_create(id, v, (uint)vertices.Length, i, (uint)triangles.Length);
    }

    public bool GetMeshInfo(out int vertexCount, out int trianglesCount) => trianglemesh_get_info(HandlePtr, out vertexCount, out trianglesCount);

    /// <summary>Both must be as large as the counts say, with three indices for a triangle.</summary>
    public bool GetMeshData(Span<Vector3> verticesBuffer, Span<int> trianglesBuffer)
    {
        // Only the addresses go down, not the lengths, so size both from GetMeshInfo: 8 vertices
        // and 12 triangles need 8 and 36 elements.
        fixed (Vector3* v = verticesBuffer)
        fixed (int* i = trianglesBuffer)
            return trianglemesh_get_meshdata(HandlePtr, v, i);
    }

    static TriangleMesh? Own(nint mesh) => mesh != 0 ? new(mesh) : null;
}
