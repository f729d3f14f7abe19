using static VeltEngine.Physics.PhysicsLibrary;

namespace ZPhysx;

public sealed unsafe class ConvexMesh(nint handle) : MeshBase(handle)
{
    /// <summary>Null when no mesh can be made of the points.</summary>
    public static ConvexMesh? Create(int id, ReadOnlySpan<Vector3> vertices, bool fastCook) => Own(CreateMesh(id, vertices, fastCook));

    /// <summary>From a record, null when it is damaged.</summary>
    public static ConvexMesh? Create(ReadOnlySpan<byte> buffer, bool fastCook) => Own(CreateMesh(buffer, fastCook));

    public static nint CreateMesh(ReadOnlySpan<byte> buffer, bool fastCook) =>
        MeshRecord.TryRead(buffer, true, out var record) ? CreateMesh(record.Id, record.Vertices, fastCook) : 0;

    public static nint CreateMesh(int id, ReadOnlySpan<Vector3> vertices, bool fastCook)
    {
        fixed (Vector3* v = vertices)
            return fastCook ? convexmesh_create_fast(id, v, (uint)vertices.Length) : convexmesh_create(id, v, (uint)vertices.Length);
    }

    public bool GetMeshInfo(out int vertexCount, out int trianglesCount) => convexmesh_get_info(HandlePtr, out vertexCount, out trianglesCount);

    /// <summary>Both must be as large as the counts say, with three indices for a triangle.</summary>
    public bool GetMeshData(Span<Vector3> verticesBuffer, Span<int> trianglesBuffer)
    {
        fixed (Vector3* v = verticesBuffer)
        fixed (int* i = trianglesBuffer)
            return convexmesh_get_meshdata(HandlePtr, v, i);
    }

    static ConvexMesh? Own(nint mesh) => mesh != 0 ? new(mesh) : null;
}
