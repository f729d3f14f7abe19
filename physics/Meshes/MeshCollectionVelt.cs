using DAraz;
using VeltEngine;
using ZResource;

namespace ZPhysx.Velt;

/// <summary>Keeps the cooked meshes by id. Whoever asks for one that is on its way waits for the same.</summary>
public sealed class MeshCollectionVelt : MeshCollection
{
    /// <summary>One kind of mesh.</summary>
    sealed class Shelf<M> where M : MeshBase
    {
        public readonly Dictionary<long, M> Cooked = [];
        public readonly Dictionary<long, List<VeltTaskSource<M?>>> Coming = [];
    }

    readonly Shelf<ConvexMesh> convexMeshes_ = new();
    readonly Shelf<TriangleMesh> triangleMeshes_ = new();

    public bool TryGetCachedMesh<M>(long id, out M? mesh) where M : MeshBase => ShelfOf<M>().Cooked.TryGetValue(id, out mesh);

    /// <summary>Cooks on this thread, unless it is there. Null for a damaged record.</summary>
    public M? CookieMesh<M>(ReadOnlySpan<byte> record, long id) where M : MeshBase =>
        TryGetCachedMesh<M>(id, out var mesh) ? mesh : Keep(Cook<M>(record), id);

    /// <summary>Lets the mesh be made, unless it is there.</summary>
    public M? CookieMesh<M>(IMeshCreator<M> creator, long id) where M : MeshBase =>
        TryGetCachedMesh<M>(id, out var mesh) ? mesh : Keep(creator.CreateMesh(), id);

    /// <summary>Cooks beside the main thread, unless it is there. The asset must stay loaded until then.</summary>
    public VeltTask<M?> CookieMeshAsync<M>(LoadedText asset, long id) where M : MeshBase => Share(id, () => MeshCookFactory.Instance.CookMesh<M>(asset.Bytes));

    /// <summary>Loads it first. Null when that fails, or for a damaged record.</summary>
    public VeltTask<M?> CookieMeshAsync<M>(IBytesLoader bytesLoader, ZResAddress bytesAddress, long id) where M : MeshBase => Share(id, async () =>
    {
        var asset = await bytesLoader.LoadBytes(bytesAddress, ZCancelSource.NeverCancelToken);
        try
        {
            return asset == null ? null : await MeshCookFactory.Instance.CookMesh<M>(asset.Bytes);
        }
        finally
        {
            bytesLoader.ReleaseBytes(ref asset);
        }
    });

    protected override void OnMeshRemove(MeshBase mesh)
    {
        if (mesh is ConvexMesh)
            convexMeshes_.Cooked.Remove(mesh.UserData);
        else
            triangleMeshes_.Cooked.Remove(mesh.UserData);
    }

    Shelf<M> ShelfOf<M>() where M : MeshBase => typeof(M) == typeof(ConvexMesh) ? (Shelf<M>)(object)convexMeshes_ : (Shelf<M>)(object)triangleMeshes_;

    async VeltTask<M?> Share<M>(long id, Func<VeltTask<M?>> make) where M : MeshBase
    {
        var shelf = ShelfOf<M>();
        if (shelf.Cooked.TryGetValue(id, out var mesh))
            return mesh;
        if (shelf.Coming.TryGetValue(id, out var waiting))
        {
            var source = new VeltTaskSource<M?>();
            waiting.Add(source);
            return await source.Task;
        }
        shelf.Coming.Add(id, waiting = []);
        try
        {
            mesh = await make();
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "error when create mesh {0}", id);
        }
        shelf.Coming.Remove(id);

        // Somebody may have cooked it at once meanwhile.
        if (shelf.Cooked.TryGetValue(id, out var known))
        {
            mesh?.Dispose();
            mesh = known;
        }
        else
            Keep(mesh, id);
        foreach (var source in waiting)
            source.TrySetResult(mesh);
        return mesh;
    }

    M? Keep<M>(M? mesh, long id) where M : MeshBase
    {
        if (mesh == null)
            return null;
        mesh.UserData = id;
        ShelfOf<M>().Cooked[id] = mesh;
        Add(mesh);
        return mesh;
    }

    static M? Cook<M>(ReadOnlySpan<byte> record) where M : MeshBase =>
        (M?)(MeshBase?)(typeof(M) == typeof(ConvexMesh) ? ConvexMesh.Create(record, false) : TriangleMesh.Create(record, false));
}
