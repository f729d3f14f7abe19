using DAraz;
using VeltEngine;

namespace ZPhysx.Velt;

/// <summary>Gets the meshes of colliders by name, and knows how many are still on their way.</summary>
public static class MeshColliderExt
{
    const string Folder = "bin/collidermesh/", Cylinder = Folder + "builtin_cylinder.pconv";

    /// <summary>Of the standard cylinder.</summary>
    public const float StandardCylinderRadius = 0.5f, StandardCylinderHeight = 2;

    public static int UnCompletedJobCount { get; private set; }

    /// <summary>One for all, scaled to every size. Null until the start is done.</summary>
    public static ConvexMesh? StandardCylinder { get; private set; }

    public static IBytesLoader BytesLoader { get; set; } = new DefaultBytesLoader();

    /// <summary>Null when there is no such mesh, which is logged.</summary>
    public static async VeltTask<M?> LoadMeshAsync<M>(string name) where M : MeshBase
    {
        using var job = new AsyncLoadJob(1);
        var mesh = await PhysxContext.DefaultMeshCollection.CookieMeshAsync<M>(BytesLoader, Folder + name, GetStableHash(name));
        if (mesh == null)
            ZDebug.LogError("fail to load mesh {0}", name);
        return mesh;
    }

    public static VeltTask SpawnColliderAsync<M>(IMeshColliderProxy<M> proxy, string dataSource) where M : MeshBase =>
        SpawnColliderAsync(PxMeshSelfHandler<M>.Default, proxy, dataSource);

    /// <summary>Gives a target the mesh of a name, unless it is gone by then or has returned its source.</summary>
    public static async VeltTask SpawnColliderAsync<M, T>(IPxMeshHandler<T, M> handler, T target, string dataSource) where M : MeshBase
    {
        if (!handler.IsTargetValid(target))
            return;
        if (PhysxContext.TryGetCachedMesh<M>(GetStableHash(dataSource), out var mesh))
        {
            handler.ApplyMesh(target, mesh);
            return;
        }
        var token = Rent(ref handler.GetCancelSource(target));
        mesh = await LoadMeshAsync<M>(dataSource);
        try
        {
            if (!ZCancelSource.IsCanceled(token) && handler.IsTargetValid(target))
                handler.ApplyMesh(target, mesh);
            else if (mesh != null)
                PhysxExt.DelayDispose(mesh);
        }
        finally
        {
            if (!ZCancelSource.IsCanceled(token))
                ZCancelSource.Return(ref handler.GetCancelSource(target));
        }

        static uint Rent(ref ZCancelSource? source)
        {
            ZCancelSource.Return(ref source);
            source = ZCancelSource.Rent();
            return source.CreateToken();
        }
    }

    /// <summary>Of the characters or bytes of a name: h * 31 + the next one.</summary>
    public static long GetStableHash(ReadOnlySpan<char> resName)
    {
        long hash = 0;
        foreach (var c in resName)
            hash = unchecked(hash * 31 + c);
        return hash;
    }

    public static long GetStableHash(ReadOnlySpan<byte> resName)
    {
        long hash = 0;
        foreach (var b in resName)
            hash = unchecked(hash * 31 + b);
        return hash;
    }

    public static VeltTask InitStandardAssets()
    {
        if (StandardCylinder?.IsValid() == true)
            return VeltTask.Completed;
        StandardCylinder = PhysxContext.CookieMesh(new StandardCylinderCreator(), GetStableHash(Cylinder));
        StandardCylinder?.AddRef();
        return VeltTask.Completed;
    }

    /// <summary>Somebody loads colliders: a change of scene waits for the end.</summary>
    public readonly struct AsyncLoadJob : IDisposable
    {
        readonly int count_;

        public AsyncLoadJob(int count) => UnCompletedJobCount += count_ = count;

        public void Dispose() => UnCompletedJobCount -= count_;
    }
}
