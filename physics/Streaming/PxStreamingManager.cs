using VeltEngine;
using ZPhysx.NonAlloc;

namespace ZPhysx.Velt;

/// <summary>
/// Keeps those mesh colliders of a land in the scene that are near one place. First the grid is loaded, then actors, meshes and
/// colliders are told, then the place with each frame. The actors belong to the caller.
/// </summary>
public sealed class PxStreamingManager : IDisposable
{
    const int LoadsAtOnce = 100, FirstColliders = 64;

    readonly PxStreamingInfo streamingInfo_ = new();
    readonly List<SpawnColliderTask> spawns_ = [];
    ReusableCache<Collider> colliders_ = new(FirstColliders);
    MeshColliderInfo[] colliderInfos_ = [];
    RigidActor[] actors_ = [];
    (string Name, long Hash)[] meshResInfos_ = [];
    int centerChunkIndex_ = -1;

    public void LoadStreamingInfo(BinaryReader reader) => streamingInfo_.Load(reader);

    public void ReserveColliders(int count) => colliderInfos_ = count >= streamingInfo_.ColliderCount ? new MeshColliderInfo[count]
        : throw new ArgumentOutOfRangeException(nameof(count), $"The grid names {streamingInfo_.ColliderCount} colliders, not {count}.");

    public void ReserveActors(int count) => actors_ = new RigidActor[count];
    public void ReserveMeshResInfos(int count) => meshResInfos_ = new (string, long)[count];

    public void SetActor(int index, RigidActor actor) => actors_[index] = actor;
    public void SetMeshResInfo(int index, string resId) => meshResInfos_[index] = (resId, MeshColliderExt.GetStableHash(resId));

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
        if (center == centerChunkIndex_)
            return VeltTask.Completed;
        Span<int> now = stackalloc int[PxStreamingInfo.MaxNeighbours], before = stackalloc int[PxStreamingInfo.MaxNeighbours];
        streamingInfo_.GetNineCellChunks(center, ref now);
        streamingInfo_.GetNineCellChunks(centerChunkIndex_, ref before);
        centerChunkIndex_ = center;

        var count = 0;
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
        SpawnColliderTask[] spawns = [.. spawns_];
        spawns_.Clear();
        return PxStreamingTaskUtils.BatchRun(spawns, LoadsAtOnce);
    }

    /// <summary>What is still on its way makes no collider any more.</summary>
    public void Dispose()
    {
        streamingInfo_.Clear();
        colliderInfos_ = [];
    }

    void ActiveChunk(int chunk)
    {
        foreach (var i in streamingInfo_.GetColliderIndices(chunk))
        {
            ref var info = ref colliderInfos_[i];
            if (info.RefCount++ > 0)
                continue;
            if (info.IsConvex)
                Spawn<ConvexMesh>(i);
            else
                Spawn<TriangleMesh>(i);
        }
    }

    void DeActiveChunk(int chunk)
    {
        foreach (var i in streamingInfo_.GetColliderIndices(chunk))
        {
            ref var info = ref colliderInfos_[i];
            if (--info.RefCount > 0 || info.ColliderIndex == MeshColliderInfo.Absent)
                continue;
            colliders_[info.ColliderIndex].Remove();
            colliders_.Free(info.ColliderIndex);
            info.ColliderIndex = MeshColliderInfo.Absent;
        }
    }

    void Spawn<M>(int target) where M : MeshBase
    {
        if (PhysxContext.TryGetCachedMesh<M>(meshResInfos_[colliderInfos_[target].ResIndex].Hash, out var mesh))
            ApplyMesh(target, mesh!);
        else
            spawns_.Add(new(SpawnColliderAsync<M>, target));
    }

    async VeltTask SpawnColliderAsync<M>(int target) where M : MeshBase
    {
        // Those of a batch that waits may have been left behind before it began.
        if (!IsTargetValid(target) || await MeshColliderExt.LoadMeshAsync<M>(meshResInfos_[colliderInfos_[target].ResIndex].Name) is not { } mesh)
            return;
        if (IsTargetValid(target))
            ApplyMesh(target, mesh);
        else
            PhysxExt.DelayDispose(mesh);
    }

    bool IsTargetValid(int target) => target < colliderInfos_.Length && colliderInfos_[target].RefCount > 0;

    void ApplyMesh(int target, MeshBase mesh)
    {
        ref var info = ref colliderInfos_[target];
        if (info.ColliderIndex != MeshColliderInfo.Absent)
            return;
        var common = new ColliderCommon { Pose = info.Pose, QueryGroup = info.Layer, SimulationGroup = info.Layer };
        var actor = actors_[info.ActorIndex];
        var collider = mesh is ConvexMesh convex ? actor.AddConvexCollider(new() { CommonDesc = common, Scale = info.Scale }, convex)
            : actor.AddTriangleMeshCollider(new() { CommonDesc = common, Scale = info.Scale }, (TriangleMesh)mesh);
        collider.ReceiveRemoveCallback();
        colliders_.AllocSlot(out info.ColliderIndex) = collider;
    }

    struct MeshColliderInfo
    {
        public const int Absent = -1;

        public Pose Pose;
        public Vector3 Scale;
        public int ColliderIndex;
        public ushort ActorIndex, ResIndex;

        /// <summary>How many of the chunks around the place name it.</summary>
        public ushort RefCount;

        public byte Layer;
        public bool IsConvex;
    }
}
