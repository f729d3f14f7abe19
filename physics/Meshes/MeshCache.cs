/*
 * Owns a native cache that is filled with meshes by id, either from spans or from a record that
 * MeshRecord decodes. Spans are pinned only while a call lasts. Actors get the cache's Handle when
 * they add colliders from it, and Pack turns the content into a buffer.
 */
using static VeltEngine.Physics.PhysicsLibrary;

namespace ZPhysx;

/// <summary>Many meshes in one library object, each kind by its ids. They go together.</summary>
public sealed unsafe class MeshCache : IDisposable
{
    public nint Handle { get; private set; } = create_meshcache();

    public void AddTriangleMesh(int id, ReadOnlySpan<Vector3> vertexBuffer, ReadOnlySpan<ushort> trianglesBuffer)
    {
        // Taking element 0 makes an empty span throw here, before the library is called; pinning
        // the span itself would give a null pointer.
        fixed (Vector3* v = &vertexBuffer[0])
        fixed (ushort* i = &trianglesBuffer[0])
            meshcache_add_triangle_mesh(Handle, id, vertexBuffer.Length, v, trianglesBuffer.Length, i);
    }

    public void AddConvexMesh(int id, ReadOnlySpan<Vector3> vertexBuffer)
    {
        fixed (Vector3* v = &vertexBuffer[0])
            meshcache_add_convex_mesh(Handle, id, vertexBuffer.Length, v);
    }

    /// <summary>From a record; gives its id.</summary>
    public int LoadTriangleMesh(ReadOnlySpan<byte> buffer)
    {
        // A damaged record throws in Read, so nothing is added then.
        var record = Read(buffer, false);
        AddTriangleMesh(record.Id, record.Vertices, record.Indices);
        return record.Id;
    }

    public void LoadConvexMesh(ReadOnlySpan<byte> buffer)
    {
        var record = Read(buffer, true);
        AddConvexMesh(record.Id, record.Vertices);
    }

    public bool RemoveTriangleMesh(int id) => meshcache_remove_triangle_mesh(Handle, id);
    public bool RemoveConvexMesh(int id) => meshcache_remove_convex_mesh(Handle, id);
    public bool GetPxConvexMeshInfo(int id, out int verticesCount, out int triangleCount) => meshcache_get_convexmeshinfo(Handle, id, out verticesCount, out triangleCount);

    /// <summary>
    /// The library gets no lengths, so size both spans by GetPxConvexMeshInfo first: 8 vertices and
    /// 12 triangles need 8 vectors and 36 indices.
    /// </summary>
    public bool GetConvexAsTriangleMesh(int id, Span<Vector3> vertices, Span<int> triangles)
    {
        fixed (Vector3* v = &vertices[0])
        fixed (int* i = &triangles[0])
            return meshcache_get_convextrianglemesh(Handle, id, v, i);
    }

    /// <summary>In the library's own form.</summary>
    public UnmanagedBuffer Pack() => new(meshcache_pack(Handle, out var length), length);

    public byte[] PackToBytes()
    {
        // ToArray copies the bytes before the library's buffer is disposed of, so the array
        // outlives it.
        using var buffer = Pack();
        return new ReadOnlySpan<byte>((void*)buffer.Pointer, buffer.Length).ToArray();
    }

    public void Dispose()
    {
        // The test lets a second Dispose do nothing.
        if (Handle != 0)
            meshcache_release(Handle);
        Handle = 0;
    }

    static MeshRecord Read(ReadOnlySpan<byte> buffer, bool isConvex) =>
        MeshRecord.TryRead(buffer, isConvex, out var record) ? record : throw new ArgumentException("Invalid buffer");
}
