/*
 * Gives access to the collider meshes of the default collection. Meshes with an id are looked up
 * or made by the collection itself, while those made straight from vertices get the id 0 and are
 * handed to it by Keep.
 */
using VeltEngine;
using ZResource;

namespace ZPhysx.Velt;

public static partial class PhysxContext
{
    public static bool TryGetCachedMesh<T>(long id, out T? mesh) where T : MeshBase => DefaultMeshCollection.TryGetCachedMesh(id, out mesh);
    public static T? CookieMesh<T>(IMeshCreator<T> creator, long id) where T : MeshBase => DefaultMeshCollection.CookieMesh(creator, id);
    public static VeltTask<T?> CookieMeshAsync<T>(LoadedText asset, long id) where T : MeshBase => DefaultMeshCollection.CookieMeshAsync<T>(asset, id);

    public static VeltTask<T?> CookieMeshAsync<T>(IBytesLoader bytesLoader, ZResAddress bytesAddress, long id) where T : MeshBase =>
        DefaultMeshCollection.CookieMeshAsync<T>(bytesLoader, bytesAddress, id);

    public static ConvexMesh? CookieConvexMesh(ReadOnlySpan<Vector3> vertices) => Keep(ConvexMesh.Create(0, vertices, false));
    public static TriangleMesh? CookieTriangleMesh(ReadOnlySpan<Vector3> vertices, ReadOnlySpan<ushort> triangles) => Keep(TriangleMesh.Create(0, vertices, triangles, false));

    /// <summary>
    /// A mesh that could not be made comes back as null and is not added, so callers must check the
    /// result.
    /// </summary>
    static T? Keep<T>(T? mesh) where T : MeshBase
    {
        if (mesh != null)
            DefaultMeshCollection.Add(mesh);
        return mesh;
    }
}
