/*
 * Reads one mesh file beside the scene description and builds from it the cache that all mesh
 * colliders of the content use. LoadSceneDescAsync fetches the bytes, CreateSceneDescAsync builds
 * the cache from them on the thread pool, and PostSceneCreate gives the bytes back. The cache
 * itself stays until DestroyExtra; without one, both collider methods throw.
 */
using DAraz;
using VeltEngine;
using ZPhysx;
using ZPhysx.Velt;
using PhysxScene = ZPhysx.Easy.PhysxScene;
using RigidActor = ZPhysx.NonAlloc.RigidActor;

namespace Orvex.Physx;

/// <summary>Content whose meshes all come from one file.</summary>
public sealed class ColliderRootWithMeshCache : ColliderRootBase
{
    /// <summary>The address of the file; without one there are no meshes.</summary>
    public string meshCacheDesc = "";

    MeshCache? meshCache_;
    LoadedText? meshCacheDescBytes_;

    protected override async VeltTask<LoadedText?> LoadSceneDescAsync(VeltTask<LoadedText?> asset, ZCancelSource cancelSource)
    {
        if (meshCacheDesc != "")
            meshCacheDescBytes_ = await MeshColliderExt.BytesLoader.LoadBytes(meshCacheDesc, ZCancelSource.NeverCancelToken);
        return await asset;
    }

    protected override async VeltTask<SceneDescManagedWithTags> CreateSceneDescAsync(PhysxScene scene, VeltTask<SceneDescManagedWithTags> desc, ZCancelSource cancelSource)
    {
        var token = cancelSource.CreateToken();
        var made = await desc;
        if (meshCacheDescBytes_ is not { } file)
            return made;
        MeshCache cache;
        try
        {
            await VeltTask.ToThreadPool();
            var builder = new MeshCacheBuilder();
            builder.ReadFromStream(file.CreateBinaryReader());
            cache = builder.Build();
        }
        finally
        {
            // In the finally block, so that a build that throws also comes back to the main thread
            // before the exception goes on.
            await VeltTask.ToMainThread();
        }
        // DestroyExtra only reaches a cache that is stored, so one whose load was cancelled
        // meanwhile has to be disposed here.
        if (ZCancelSource.IsCanceled(token))
            cache.Dispose();
        else
            meshCache_ = cache;
        return made;
    }

    protected override void PostSceneCreate()
    {
        if (meshCacheDescBytes_ != null)
            MeshColliderExt.BytesLoader.ReleaseBytes(ref meshCacheDescBytes_);
    }

    protected override void CreateTriangleMeshCollider(RigidActor actor, in TriangleMeshDesc desc) => actor.AddTriangleMeshCollider(desc, meshCache_ ?? throw NoMeshes());
    protected override void CreateConvexMeshCollider(RigidActor actor, in ConvexMeshDesc desc) => actor.AddConvexCollider(desc, meshCache_ ?? throw NoMeshes());

    /// <summary>The cache lives as long as the content.</summary>
    protected override void DestroyExtra()
    {
        meshCache_?.Dispose();
        // With null a second call does nothing, and a late mesh collider gets NoMeshes instead of
        // a disposed cache.
        meshCache_ = null;
    }
}
