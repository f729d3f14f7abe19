/*
 * Keeps a record per collider in a slot of an array, with the colliders attached to one rigid
 * actor. A handle is a slot index plus the slot's version; removal raises the version and puts the
 * slot on a free list, so old handles stop matching before the slot is used again. The index is
 * also stored as the collider's user data, which leads from a collider back to its handle. Before
 * a step, PreSimulate moves the bound colliders to their bones.
 */
using DAraz;
using Orvex.ZGame;
using ZPhysx.Easy;
using ZPhysx.Velt;

namespace Orvex.Physx;

/// <summary>
/// The colliders that entities carry without a scene object: their bodies and the parts that can be hit. Those that are bound to
/// a bone follow it. A handle of a collider that was removed does nothing.
/// </summary>
public sealed partial class NodeColliderPhysxManager : IPhysxManager
{
    const int FirstSlots = 64;

    struct ColliderInfo
    {
        public Collider? Collider;
        public BoneTransformBinder TransformBinder;
        public long Uuid;
        public int? PartId;
        /// <summary>
        /// The node's transform as last applied; Follow compares with it to skip nodes that stayed
        /// put.
        /// </summary>
        public Vector3 NodePos, NodeScale;
        public Quaternion NodeRot;
        public NodeShapeInfo ShapeInfo;
    }

    readonly Stack<int> freeList_ = [];
    ColliderInfo[] colliderInfos_ = new ColliderInfo[FirstSlots];
    int[] colliderVersion_ = new int[FirstSlots];
    int colliderCount_;
    RigidActor? root_;

    public uint ManagerId { get; private set; }

    public void Init(uint managerId)
    {
        ManagerId = managerId;
        root_ = PhysxContext.DefaultScene?.CreateRigidActor(true, false, default, Quaternion.Identity, 0);
        if (root_ != null)
            this.ManageObject(root_, 0);
    }

    public void PreSimulate()
    {
        for (var i = 0; i < colliderCount_; i++)
            if (colliderInfos_[i].TransformBinder.IsBound)
                Follow(ref colliderInfos_[i], ref colliderInfos_[i].TransformBinder);
    }

    public void PostSimulate() { }

    /// <summary>All handles of before are old ones.</summary>
    public void CleanUp()
    {
        for (var i = 0; i < colliderCount_; i++)
        {
            colliderInfos_[i] = default;
            // Raised, not reset, so a handle from before fails even when its slot is filled again.
            colliderVersion_[i]++;
        }
        colliderCount_ = 0;
        root_ = null;
        // The count starts at 0 again, so an index left over here would be given out twice.
        freeList_.Clear();
    }

    /// <param name="node">Where the node is, and its size.</param>
    public T AddCollider<T>((Vector3 Position, Quaternion Rotation, Vector3 Scale) node, int layer, bool isTrigger, NodeShapeInfo shapeInfo, long uuid, int? partId) where T : Collider
    {
        // Only a scale near zero on all axes is replaced; (0, 1, 1) has a squared length of 2 and
        // passes.
        if (node.Scale.SquaredLength < float.Epsilon)
        {
            ZDebug.LogError("invalid scale {0}", node.Scale);
            node.Scale = Vector3.One;
        }
        if (Quaternion.Dot(node.Rotation, node.Rotation) < float.Epsilon)
        {
            ZDebug.LogError("invalid rotation {0}", node.Rotation);
            node.Rotation = Quaternion.Identity;
        }
        var info = new ColliderInfo { Uuid = uuid, PartId = partId, NodePos = node.Position, NodeRot = node.Rotation, NodeScale = node.Scale, ShapeInfo = shapeInfo };
        var collider = Create<T>(info, layer, isTrigger) ?? throw new ArgumentException("failed to create collider");
        info.Collider = collider;
        // Taken only after the collider exists, so a failed Create uses up no slot.
        var index = TakeSlot();
        colliderInfos_[index] = info;
        this.ManageObject(collider, (uint)index);
        return collider;
    }

    public NodeColliderHandle GetColliderHandle(Collider collider)
    {
        if (!collider.IsManagedBy(this))
            throw new InvalidOperationException("the object is not managed by this manager");
        var index = (int)(uint)collider.GetUserData();
        return new() { Index = index, Version = colliderVersion_[index] };
    }

    public Collider? GetCollider(NodeColliderHandle handle) => Find(handle).Collider;
    public long GetUuid(NodeColliderHandle handle) => Find(handle).Uuid;
    public int? GetPartId(NodeColliderHandle handle) => Find(handle).PartId;

    /// <summary>Bind it to a bone, and the collider follows that.</summary>
    public ref BoneTransformBinder GetTransformBinder(NodeColliderHandle handle) => ref Find(handle).TransformBinder;

    /// <summary>
    /// A write here changes the record but not the collider. The reference points into the array,
    /// so it must not be kept across an AddCollider, which may move the records to a larger one.
    /// </summary>
    public ref NodeShapeInfo GetNodeShapeInfo(NodeColliderHandle handle) => ref Find(handle).ShapeInfo;

    public void RemoveCollider(NodeColliderHandle handle)
    {
        // A second removal ends here; otherwise the slot would be pushed twice and two colliders
        // would share it.
        if (!IsCurrent(handle))
            return;
        colliderInfos_[handle.Index].Collider?.Remove();
        colliderInfos_[handle.Index] = default;
        colliderVersion_[handle.Index]++;
        freeList_.Push(handle.Index);
    }

    bool IsCurrent(NodeColliderHandle handle) => handle.IsValid && handle.Index < colliderCount_ && colliderVersion_[handle.Index] == handle.Version;

    /// <summary>An old handle gets a place of its own that nothing depends on.</summary>
    ref ColliderInfo Find(NodeColliderHandle handle)
    {
        if (IsCurrent(handle))
            return ref colliderInfos_[handle.Index];
        // Cleared on each miss, so that nothing written through an earlier old handle is read.
        nothing_ = default;
        return ref nothing_;
    }

    ColliderInfo nothing_;

    int TakeSlot()
    {
        if (freeList_.TryPop(out var index))
            return index;
        index = colliderCount_++;
        if (index == colliderInfos_.Length)
        {
            Array.Resize(ref colliderInfos_, index * 2);
            Array.Resize(ref colliderVersion_, index * 2);
        }
        // The first version is 1, so a handle left at zero matches no slot. A slot used before
        // CleanUp keeps its higher version.
        if (colliderVersion_[index] == 0)
            colliderVersion_[index] = 1;
        return index;
    }
}
