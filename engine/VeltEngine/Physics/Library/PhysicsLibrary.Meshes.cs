/*
 * Makes collision meshes from the caller's memory and gives them out as handles, either alone or
 * kept in a cache under an id. Cook does the making and yields null for input it refuses, which
 * becomes a handle of 0. Measure and Copy serve both mesh kinds, single or cached: ask for the
 * counts first, make buffers of that size, then fetch the data.
 */
using System.Runtime.InteropServices;

namespace VeltEngine.Physics;

public static unsafe partial class PhysicsLibrary
{
    /// <summary>
    /// The null owner marks a single mesh, which belongs to no cache and has to be released through
    /// mesh_release.
    /// </summary>
    public static nint trianglemesh_create(int id, Vector3* v, uint n, ushort* i, uint m) => TriangleMesh.Cook(id, null, v, n, i, m)?.Handle ?? 0;
    public static nint trianglemesh_create_fast(int id, Vector3* v, uint n, ushort* i, uint m) => trianglemesh_create(id, v, n, i, m);
    /// <summary>From a file that tells how the triangles are divided.</summary>
    public static nint trianglemesh_create_divided(int id, Vector3* v, uint n, ushort* i, uint m, int* shape, uint nodes) => TriangleMesh.Cook(id, null, v, n, i, m, new(shape, (int)nodes))?.Handle ?? 0;
    public static nint convexmesh_create(int id, Vector3* v, uint n) => ConvexMesh.Cook(id, null, v, n)?.Handle ?? 0;
    public static nint convexmesh_create_fast(int id, Vector3* v, uint n) => convexmesh_create(id, v, n);
    public static void mesh_release(nint mesh) => Mesh(mesh)?.Release();
    public static int mesh_getid(nint mesh) => Mesh(mesh)?.Id ?? 0;
    public static nint mesh_getowner(nint mesh) => Mesh(mesh)?.Owner?.Handle ?? 0;
    public static int mesh_get_ref(nint mesh) => Mesh(mesh)?.References ?? 0;
    /// <summary>
    /// Moves the count by one, up or down. Reaching 0 releases nothing by itself.
    /// </summary>
    public static void mesh_change_ref(nint mesh, bool add) => Mesh(mesh)?.Refer(add);
    /// <summary>
    /// Counting the triangles of a convex mesh needs its faces, so the first call for a mesh works
    /// out the hull.
    /// </summary>
    public static bool convexmesh_get_info(nint mesh, out int vertices, out int triangles) => Measure(LibraryObject.Find<ConvexMesh>(mesh), out vertices, out triangles);
    public static bool trianglemesh_get_info(nint mesh, out int vertices, out int triangles) => Measure(LibraryObject.Find<TriangleMesh>(mesh), out vertices, out triangles);

    /// <summary>Both buffers must be as large as the counts say.</summary>
    public static bool convexmesh_get_meshdata(nint mesh, Vector3* v, int* i) => Copy(LibraryObject.Find<ConvexMesh>(mesh), v, i);
    /// <summary>
    /// Indices come out as int, three for each triangle, although they went in as ushort.
    /// </summary>
    public static bool trianglemesh_get_meshdata(nint mesh, Vector3* v, int* i) => Copy(LibraryObject.Find<TriangleMesh>(mesh), v, i);

    public static nint create_meshcache() => new MeshCache().Handle;
    public static void meshcache_release(nint cache) => Cache(cache)?.Release();
    public static void meshcache_add_triangle_mesh(nint cache, int id, int n, Vector3* v, int m, ushort* i) => Cache(cache)?.AddTriangles(id, v, n, i, m);
    public static void meshcache_add_convex_mesh(nint cache, int id, int n, Vector3* v) => Cache(cache)?.AddConvex(id, v, n);
    public static bool meshcache_remove_triangle_mesh(nint cache, int id) => Cache(cache)?.RemoveTriangles(id) ?? false;
    public static bool meshcache_remove_convex_mesh(nint cache, int id) => Cache(cache)?.RemoveConvex(id) ?? false;
    public static bool meshcache_get_convexmeshinfo(nint cache, int id, out int vertices, out int triangles) => Measure(Cache(cache)?.FindConvex(id), out vertices, out triangles);
    public static bool meshcache_get_convextrianglemesh(nint cache, int id, Vector3* v, int* i) => Copy(Cache(cache)?.FindConvex(id), v, i);

    /// <summary>The buffer has to be released.</summary>
    public static nint meshcache_pack(nint cache, out int length)
    {
        var packed = Cache(cache)?.Pack();
        length = packed?.Length ?? 0;
        // Only an unknown cache ends here. An empty one still packs its two mesh counts of 0,
        // which makes 8 bytes.
        if (packed == null)
            return 0;
        // Native memory is not moved or collected by the runtime, so the pointer stays good after
        // the return, until release_buffer frees it.
        var buffer = NativeMemory.Alloc((nuint)length);
        packed.CopyTo(new Span<byte>(buffer, length));
        return (nint)buffer;
    }

    /// <summary>
    /// Only for buffers from meshcache_pack, as the memory must come from the same allocator.
    /// Freeing 0 does nothing.
    /// </summary>
    public static void release_buffer(nint buffer) => NativeMemory.Free((void*)buffer);

    static CollisionMesh? Mesh(nint mesh) => LibraryObject.Find<CollisionMesh>(mesh);
    static MeshCache? Cache(nint cache) => LibraryObject.Find<MeshCache>(cache);

    /// <summary>
    /// Corners are stored in threes, so 36 indices count as 12 triangles. No mesh gives 0, 0 and
    /// false.
    /// </summary>
    static bool Measure(CollisionMesh? mesh, out int vertices, out int triangles)
    {
        (vertices, triangles) = (mesh?.Vertices.Length ?? 0, (mesh?.Triangles.Length ?? 0) / 3);
        return mesh != null;
    }

    static bool Copy(CollisionMesh? mesh, Vector3* v, int* i)
    {
        if (mesh == null)
            return false;
        mesh.Vertices.CopyTo(new(v, mesh.Vertices.Length));
        mesh.Triangles.CopyTo(new(i, mesh.Triangles.Length));
        return true;
    }
}
