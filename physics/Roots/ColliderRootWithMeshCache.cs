using DAraz;
using VeltEngine;
using ZPhysx;
using ZPhysx.NonAlloc;
using ZPhysx.Velt;

namespace Orvex.Physx;

/// <summary>Content whose meshes all come from one file.</summary>
public sealed class ColliderRootWithMeshCache : ColliderRootBase
{
    /// <summary>The address of the file; without one there are no meshes.</summary>
    public string meshCacheDesc = "";

    MeshCache? meshCache_;

    protected override async VeltTask<IColliderMeshes?> LoadMeshes(SceneDescManaged desc, BinaryReader rest, uint token)
    {
        if (meshCacheDesc == "")
            return null;
        var asset = await MeshColliderExt.BytesLoader.LoadBytes(meshCacheDesc, ZCancelSource.NeverCancelToken);
        if (asset == null)
            return null;
        MeshCache cache;
        try
        {
            await VeltTask.ToThreadPool();
            var builder = new MeshCacheBuilder();
            builder.ReadFromStream(asset.CreateBinaryReader());
            cache = builder.Build();
        }
        finally
        {
            await VeltTask.ToMainThread();
            MeshColliderExt.BytesLoader.ReleaseBytes(ref asset);
        }
        if (ZCancelSource.IsCanceled(token))
            cache.Dispose();
        else
            meshCache_ = cache;
        return new Meshes(cache);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        meshCache_?.Dispose();
        meshCache_ = null;
    }

    /// <summary>The cache lives as long as the content.</summary>
    sealed class Meshes(MeshCache cache) : IColliderMeshes
    {
        public void AddTriangleMesh(RigidActor actor, in TriangleMeshDesc desc) => actor.AddTriangleMeshCollider(desc, cache);
        public void AddConvexMesh(RigidActor actor, in ConvexMeshDesc desc) => actor.AddConvexCollider(desc, cache);
        public void Dispose() { }
    }
}
