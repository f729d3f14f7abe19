/*
 * Counts for each collider how many of the chunks around the place name it, and makes or removes
 * it as that count leaves or reaches 0. Update compares old and new chunks and has ActiveChunk and
 * DeActiveChunk change the counts. Spawn applies a cached mesh at once or queues a load in
 * spawns_, which Update runs in batches; loaded meshes come back through ApplyMesh, and Keep
 * stores the collider. LoadStreamingInfo must precede ReserveColliders, which checks against the
 * grid, and the Reserve methods must precede the setters that fill their arrays.
 */
using DAraz;
using VeltEngine;
using ZPhysx.NonAlloc;

namespace ZPhysx.Velt;

/// <summary>
/// Keeps those mesh colliders of a land in the scene that are near one place. First the grid is loaded, then actors, meshes and
/// colliders are told, then the place with each frame. The actors belong to the caller.
/// </summary>
public sealed class PxStreamingManager : IPxMeshHandler<int, TriangleMesh>, IPxMeshHandler<int, ConvexMesh>, IDisposable
{
    const int LoadsAtOnce = 100, FirstColliders = 64;

    readonly PxStreamingInfo streamingInfo_ = new();
    readonly List<SpawnColliderTask> spawns_ = [];
    ReusableCache<Collider> colliders_ = new(FirstColliders);
    MeshColliderInfo[] colliderInfos_ = [];
    RigidActor[] actors_ = [];
    (string Name, long Hash)[] meshResInfos_ = [];
    /// <summary>
    /// At -1 there are no chunks before, so the first Update takes all those around the place as
    /// new.
    /// </summary>
    int centerChunkIndex_ = -1;

    public void LoadStreamingInfo(BinaryReader reader) => streamingInfo_.Load(reader);

    /// <summary>
    /// Numbers from the grid index this array directly, so it must reach the highest: if that is
    /// 41, count has to be at least 42.
    /// </summary>
    public void ReserveColliders(int count) => colliderInfos_ = count >= streamingInfo_.ColliderCount ? new MeshColliderInfo[count]
        : throw new ArgumentOutOfRangeException(nameof(count), $"The grid names {streamingInfo_.ColliderCount} colliders, not {count}.");

    public void ReserveActors(int count) => actors_ = new RigidActor[count];
    public void ReserveMeshResInfos(int count) => meshResInfos_ = new (string, long)[count];

    public void SetActor(int index, RigidActor actor) => actors_[index] = actor;
    public void SetMeshResInfo(int index, string resId) => meshResInfos_[index] = (resId, MeshColliderExt.GetStableHash(resId));

    /// <summary>
    /// Replaces the whole entry, its RefCount too, so it belongs before the first Update. Actor and
    /// resource numbers above 65535 throw instead of wrapping round to another one.
    /// </summary>
    public void SetColliderInfo(int index, int actorIndex, Vector3 scale, in Pose localPos, ushort layer, int resIndex, bool isConvex) => colliderInfos_[index] = new()
    {
        Pose = localPos,
        Scale = scale,
        ActorIndex = checked((ushort)actorIndex),
        ResIndex = checked((ushort)resIndex),
        ColliderIndex = MeshColliderInfo.Absent,
        Layer = (byte)layer,
        IsConvex = isConvex,
    };

    public int GetChunkIndex(Vector3 position) => streamingInfo_.GetChunkIndex(position);

    /// <summary>
    /// Ends when the colliders around the place are there. If it lies in another chunk than before, the buffer is cut to the
    /// chunks that changed: one more than the number of each that came, and less than 0 for those that went.
    /// </summary>
    public VeltTask Update(Vector3 position, ref Span<int> changeChunks)
    {
        var center = GetChunkIndex(position);
        // The buffer stays uncut here and still holds what the caller had in it.
        if (center == centerChunkIndex_)
            return VeltTask.Completed;
        Span<int> now = stackalloc int[PxStreamingInfo.MaxNeighbours], before = stackalloc int[PxStreamingInfo.MaxNeighbours];
        streamingInfo_.GetNineCellChunks(center, ref now);
        streamingInfo_.GetNineCellChunks(centerChunkIndex_, ref before);
        centerChunkIndex_ = center;

        // With 10 columns, a step from chunk 55 to 56 writes 48, 58, 68, -45, -55, -65. The added
        // one gives chunk 0 a sign too. After a far jump 9 come and 9 go, so the buffer needs room
        // for 18.
        var count = 0;
        // New chunks come first: a collider that a coming and a going chunk share counts 1, 2, 1
        // and stays, where the other order would remove it and make it again.
        foreach (var chunk in now)
            if (!before.Contains(chunk))
            {
                ActiveChunk(chunk);
                changeChunks[count++] = chunk + 1;
            }
        foreach (var chunk in before)
            if (!now.Contains(chunk))
            {
                DeActiveChunk(chunk);
                changeChunks[count++] = -(chunk + 1);
            }
        changeChunks = changeChunks[..count];
        if (spawns_.Count == 0)
            return VeltTask.Completed;
        // Copied and cleared before the run, because another Update may fill the list while these
        // loads are on their way.
        SpawnColliderTask[] spawns = [.. spawns_];
        spawns_.Clear();
        return PxStreamingTaskUtils.BatchRun(spawns, LoadsAtOnce);
    }

    /// <summary>What is still on its way makes no collider any more.</summary>
    public void Dispose()
    {
        streamingInfo_.Clear();
        foreach (ref var info in colliderInfos_.AsSpan())
            ZCancelSource.Return(ref info.CancelSource);
        // With no entries left, IsTargetValid is false for any load that ends later.
        colliderInfos_ = [];
    }

    public ref ZCancelSource? GetCancelSource(int target) => ref colliderInfos_[target].CancelSource;

    public bool IsTargetValid(int target) => target < colliderInfos_.Length && colliderInfos_[target].RefCount > 0;

    public void ApplyMesh(int target, TriangleMesh? mesh)
    {
        // Absent means that there is no collider yet, so a second mesh for the same entry makes no
        // second one. The copy in info is only read; Keep writes to the array.
        if (mesh != null && colliderInfos_[target] is { ColliderIndex: MeshColliderInfo.Absent } info)
            Keep(target, actors_[info.ActorIndex].AddTriangleMeshCollider(new() { CommonDesc = info.Common, Scale = info.Scale }, mesh));
    }

    public void ApplyMesh(int target, ConvexMesh? mesh)
    {
        if (mesh != null && colliderInfos_[target] is { ColliderIndex: MeshColliderInfo.Absent } info)
            Keep(target, actors_[info.ActorIndex].AddConvexCollider(new() { CommonDesc = info.Common, Scale = info.Scale }, mesh));
    }

    void ActiveChunk(int chunk)
    {
        foreach (var i in streamingInfo_.GetColliderIndices(chunk))
        {
            ref var info = ref colliderInfos_[i];
            // Neighbouring chunks can name the same collider; only the first of them spawns it.
            if (info.RefCount++ > 0)
                continue;
            if (info.IsConvex)
                Spawn<ConvexMesh>(this, i);
            else
                Spawn<TriangleMesh>(this, i);
        }
    }

    void DeActiveChunk(int chunk)
    {
        foreach (var i in streamingInfo_.GetColliderIndices(chunk))
        {
            ref var info = ref colliderInfos_[i];
            if (--info.RefCount > 0)
                continue;
            ZCancelSource.Return(ref info.CancelSource);
            // Absent here means that the mesh has not arrived or could not be had, so there is
            // nothing to remove.
            if (info.ColliderIndex == MeshColliderInfo.Absent)
                continue;
            colliders_[info.ColliderIndex].Remove();
            colliders_.Free(info.ColliderIndex);
            info.ColliderIndex = MeshColliderInfo.Absent;
        }
    }

    /// <summary>
    /// This class handles both kinds of mesh, so the handler is passed as the interface for M,
    /// which picks the right ApplyMesh.
    /// </summary>
    void Spawn<M>(IPxMeshHandler<int, M> handler, int target) where M : MeshBase
    {
        var resource = meshResInfos_[colliderInfos_[target].ResIndex];
        if (PhysxContext.TryGetCachedMesh<M>(resource.Hash, out var mesh))
            handler.ApplyMesh(target, mesh);
        else
        {
            // Locals of this branch, so that the closure is allocated only here. Capturing the
            // parameter would allocate it for cached meshes too.
            var (taker, name) = (handler, resource.Name);
            spawns_.Add(new(i => MeshColliderExt.SpawnColliderAsync(taker, i, name), target));
        }
    }

    void Keep(int target, Collider collider)
    {
        collider.ReceiveRemoveCallback();
        colliders_.AllocSlot(out colliderInfos_[target].ColliderIndex) = collider;
    }

    struct MeshColliderInfo
    {
        /// <summary>
        /// The default of 0 would read as a slot number, so SetColliderInfo has to write this
        /// value.
        /// </summary>
        public const int Absent = -1;

        public Pose Pose;
        public Vector3 Scale;
        public int ColliderIndex;
        public ushort ActorIndex, ResIndex;

        /// <summary>How many of the chunks around the place name it.</summary>
        public ushort RefCount;

        public byte Layer;
        public bool IsConvex;

        /// <summary>Of a mesh on its way.</summary>
        public ZCancelSource? CancelSource;

        public readonly ColliderCommon Common => new() { Pose = Pose, QueryGroup = Layer, SimulationGroup = Layer };
    }
}
