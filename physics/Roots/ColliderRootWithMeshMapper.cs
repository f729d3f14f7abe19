/*
 * Loads each mesh of a description by its own name and holds it by number until the colliders are
 * made. PostSceneDescCreate finds out how many numbers there are, reads as many names and runs the
 * loads in batches; each mesh arrives in ApplyMesh, and Keep takes a reference to it. The two
 * collider methods look it up by MeshId. PostSceneCreate must come after them, since it drops the
 * references and empties both arrays.
 */
using DAraz;
using VeltEngine;
using ZPhysx;
using ZPhysx.Velt;
using RigidActor = ZPhysx.NonAlloc.RigidActor;

namespace Orvex.Physx;

/// <summary>Content whose meshes are files of their own, shared with others. Their names follow the description.</summary>
public class ColliderRootWithMeshMapper : ColliderRootBase, IPxMeshHandler<int, TriangleMesh>, IPxMeshHandler<int, ConvexMesh>
{
    const int LoadsAtOnce = 100;

    // By the numbers that the description names them with, until the colliders have them.
    ZCancelSource?[] meshLoadCancelSources_ = [];
    MeshBase?[] meshCache_ = [];

    protected override async VeltTask PostSceneDescCreate(SceneDescManaged desc, BinaryReader reader, ZCancelSource cancelSource)
    {
        var (token, count) = (cancelSource.CreateToken(), 0);
        // The highest number counts, not how many meshes there are: the numbers 0, 2 and 2 give 3
        // slots and 3 names.
        foreach (var actor in desc.RigidDescs)
        {
            foreach (var mesh in actor.ConvexMeshes)
                count = Math.Max(count, mesh.MeshId + 1);
            foreach (var mesh in actor.TriangleMeshes)
                count = Math.Max(count, mesh.MeshId + 1);
        }
        var names = new List<string>();
        for (var i = 0; i < count; i++)
            names.Add(ReadNextResStr(reader));
        (meshLoadCancelSources_, meshCache_) = (new ZCancelSource?[count], new MeshBase?[count]);
        // Index() comes before Chunk, so a name keeps its number across batches: the second batch
        // begins with number 100. Cancelling is looked at between batches.
        foreach (var batch in names.Index().Chunk(LoadsAtOnce))
        {
            await VeltTask.WhenAll([.. batch.Select(entry => Load(entry.Index, entry.Item))]);
            if (ZCancelSource.IsCanceled(token))
                break;
        }
    }

    protected override void PostSceneCreate()
    {
        foreach (var mesh in meshCache_)
            if (mesh != null)
            {
                mesh.SubRef();

                // Goes unless a collider has it.
                PhysxExt.DelayDispose(mesh);
            }
        (meshLoadCancelSources_, meshCache_) = ([], []);
    }

    protected override void CreateTriangleMeshCollider(RigidActor actor, in TriangleMeshDesc desc)
    {
        // An empty slot and a mesh of the other kind both end in the error, and the actor goes
        // without this collider.
        if (meshCache_[desc.MeshId] is TriangleMesh mesh)
            actor.AddTriangleMeshCollider(desc, mesh).ReceiveRemoveCallback();
        else
            ZDebug.LogError("TriangleMesh not found: {0}", desc.MeshId);
    }

    protected override void CreateConvexMeshCollider(RigidActor actor, in ConvexMeshDesc desc)
    {
        if (meshCache_[desc.MeshId] is ConvexMesh mesh)
            actor.AddConvexCollider(desc, mesh).ReceiveRemoveCallback();
        else
            ZDebug.LogError("ConvexMesh not found: {0}", desc.MeshId);
    }

    public ref ZCancelSource? GetCancelSource(int target) => ref meshLoadCancelSources_[target];

    /// <summary>
    /// The answer is this object's own conversion to bool; the number plays no part.
    /// </summary>
    public bool IsTargetValid(int target) => this;

    public void ApplyMesh(int target, TriangleMesh? mesh) => Keep(target, mesh);
    public void ApplyMesh(int target, ConvexMesh? mesh) => Keep(target, mesh);

    void Keep(int target, MeshBase? mesh)
    {
        // This reference keeps the mesh until PostSceneCreate gives it back. A null mesh leaves
        // the slot empty.
        mesh?.AddRef();
        meshCache_[target] = mesh;
    }

    /// <summary>
    /// A name with another ending loads nothing and leaves its slot null.
    /// </summary>
    VeltTask Load(int id, string name) => name.EndsWith("pmesh") ? MeshColliderExt.SpawnColliderAsync<TriangleMesh, int>(this, id, name)
        : name.EndsWith("pconv") ? MeshColliderExt.SpawnColliderAsync<ConvexMesh, int>(this, id, name) : VeltTask.Completed;

    /// <summary>One byte for each character.</summary>
    static string ReadNextResStr(BinaryReader reader)
    {
        // Seven bits to a byte, lowest first: 0x85 0x01 is 5 + 1 * 128 = 133.
        var length = reader.Read7BitEncodedInt();
        if (length is < 0 or > ushort.MaxValue)
            throw new OverflowException("respath length error");
        var bytes = reader.ReadBytes(length);
        // ReadBytes gives fewer bytes at the end of the stream instead of throwing, hence the
        // comparison.
        return bytes.Length == length ? System.Text.Encoding.Latin1.GetString(bytes) : throw new EndOfStreamException();
    }
}
