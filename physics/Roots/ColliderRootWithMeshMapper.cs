using DAraz;
using VeltEngine;
using ZPhysx;
using ZPhysx.NonAlloc;
using ZPhysx.Velt;

namespace Orvex.Physx;

/// <summary>Content whose meshes are files of their own, shared with others. Their names follow the description.</summary>
public class ColliderRootWithMeshMapper : ColliderRootBase
{
    const int LoadsAtOnce = 100;

    protected override async VeltTask<IColliderMeshes?> LoadMeshes(SceneDescManaged desc, BinaryReader rest, uint token)
    {
        var count = 0;
        foreach (var actor in desc.RigidDescs)
        {
            foreach (var mesh in actor.ConvexMeshes)
                count = Math.Max(count, mesh.MeshId + 1);
            foreach (var mesh in actor.TriangleMeshes)
                count = Math.Max(count, mesh.MeshId + 1);
        }
        var names = new List<string>();
        for (var i = 0; i < count; i++)
            names.Add(ReadNextResStr(rest));
        var meshes = new Meshes(count);
        foreach (var batch in names.Index().Chunk(LoadsAtOnce))
        {
            await VeltTask.WhenAll([.. batch.Select(entry => Load(meshes, entry.Index, entry.Item))]);
            if (ZCancelSource.IsCanceled(token))
                break;
        }
        return meshes;
    }

    static async VeltTask Load(Meshes meshes, int id, string name)
    {
        MeshBase? mesh = name.EndsWith("pmesh") ? await MeshColliderExt.LoadMeshAsync<TriangleMesh>(name)
            : name.EndsWith("pconv") ? await MeshColliderExt.LoadMeshAsync<ConvexMesh>(name) : null;
        meshes.Keep(id, mesh);
    }

    /// <summary>One byte for each character.</summary>
    static string ReadNextResStr(BinaryReader reader)
    {
        var length = reader.Read7BitEncodedInt();
        if (length is < 0 or > ushort.MaxValue)
            throw new OverflowException("respath length error");
        var bytes = reader.ReadBytes(length);
        return bytes.Length == length ? System.Text.Encoding.Latin1.GetString(bytes) : throw new EndOfStreamException();
    }

    /// <summary>Keeps the meshes until the colliders have them.</summary>
    sealed class Meshes(int count) : IColliderMeshes
    {
        readonly MeshBase?[] meshes_ = new MeshBase?[count];

        public void Keep(int id, MeshBase? mesh)
        {
            meshes_[id] = mesh;
            mesh?.AddRef();
        }

        public void AddTriangleMesh(RigidActor actor, in TriangleMeshDesc desc)
        {
            if (meshes_[desc.MeshId] is TriangleMesh mesh)
                actor.AddTriangleMeshCollider(desc, mesh).ReceiveRemoveCallback();
            else
                ZDebug.LogError("TriangleMesh not found: {0}", desc.MeshId);
        }

        public void AddConvexMesh(RigidActor actor, in ConvexMeshDesc desc)
        {
            if (meshes_[desc.MeshId] is ConvexMesh mesh)
                actor.AddConvexCollider(desc, mesh).ReceiveRemoveCallback();
            else
                ZDebug.LogError("ConvexMesh not found: {0}", desc.MeshId);
        }

        public void Dispose()
        {
            foreach (var mesh in meshes_)
                if (mesh != null)
                {
                    mesh.SubRef();

                    // Goes unless a collider has it.
                    PhysxExt.DelayDispose(mesh);
                }
        }
    }
}
