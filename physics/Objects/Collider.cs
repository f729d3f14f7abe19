/*
 * Stands for one collider by its scene and handle, and keeps no pose, group or flag of its own.
 * Reads build a value collider with GetValueCollider and ask it. What changes the shape or its
 * place takes the value collider from Changing instead, which calls EndStep first. User data and
 * the remove callback switches go without EndStep. Derived classes add the measures of their shape
 * on the same two paths.
 */
using VeltEngine;

namespace ZPhysx.Easy;

/// <summary>One body that others can touch.</summary>
public abstract class Collider(PhysxScene scene, ulong handle) : SceneObject(scene, handle), IRemoveCallbackSwitcher, IColliderWrap
{
    public RigidActor? RigidActor => GetRigidActor();

    /// <summary>Null for a collider that can't move.</summary>
    public RigidBody? RigidBody => GetRigidActor() as RigidBody;

    public Vector3 LocalPosition
    {
        get => GetValueCollider().LocalPosition;
        set => Changing().LocalPosition = value;
    }

    public Quaternion LocalRotation
    {
        get => GetValueCollider().LocalRotation;
        set => Changing().LocalRotation = value;
    }

    public Vector3 GlobalPosition
    {
        get
        {
            // The offset is turned with the actor before it is added: an actor at (10, 0, 0),
            // turned 90 degrees about z, puts a local position of (1, 0, 0) at (10, 1, 0).
            GetValueCollider().GetRigidActor().GetPositionAndRotation(out var position, out var rotation);
            return position + rotation * LocalPosition;
        }
    }

    /// <summary>
    /// The local turn applies first and the actor's after it. Quaternion products depend on their
    /// order, so the two can't be swapped.
    /// </summary>
    public Quaternion GlobalRotation => GetValueCollider().GetRigidActor().Rotation * LocalRotation;

    public ushort QueryGroup
    {
        get => GetValueCollider().QueryGroup;
        set => Changing().QueryGroup = value;
    }

    public ushort SimulationGroup
    {
        get => GetValueCollider().SimulationGroup;
        set => Changing().SimulationGroup = value;
    }

    public bool Enabled
    {
        get => GetValueCollider().Enabled;
        set => Changing().Enabled = value;
    }

    public bool IsTrigger
    {
        get => GetValueCollider().IsTrigger;
        set => Changing().IsTrigger = value;
    }

    /// <summary>In the world.</summary>
    public Bounds Bounds => GetValueCollider().Bounds;

    public NonAlloc.Collider GetValueCollider() => new(new(SceneHandle), Handle);
    /// <summary>
    /// Goes by the actor's handle to the scene's object for it, so that callers get the class and
    /// not the value; the result can be null.
    /// </summary>
    public RigidActor? GetRigidActor() => Scene.MakeRigidActor(GetValueCollider().GetRigidActor().Handle);
    public ColliderType GetColliderType() => GetValueCollider().GetColliderType();
    public override ulong GetUserData() => GetValueCollider().GetUserData();
    public override void SetUserData(ulong data) => GetValueCollider().SetUserData(data);
    public void SetLocalPose(Vector3 position, Quaternion rotation) => Changing().SetLocalPose(position, rotation);
    public void GetLocalPose(out Vector3 position, out Quaternion rotation) => GetValueCollider().GetLocalPose(out position, out rotation);
    public void SetGroups(ushort queryGroup, ushort simulationGroup) => Changing().SetGroups(queryGroup, simulationGroup);
    public bool GetFlag(ShapeFlag flag) => GetValueCollider().GetFlag(flag);
    public void SetFlag(ShapeFlag flag, bool value) => Changing().SetFlag(flag, value);

    public void Remove()
    {
        // An object that is no longer valid is left alone, and EndStep is not called for it
        // either.
        if (IsValid)
            Changing().Remove();
    }

    public Vector3 ClosestPoint(Vector3 point) => GetValueCollider().ClosestPoint(point);

    /// <summary>Asks this collider alone.</summary>
    public bool Raycast(Vector3 origin, Vector3 direction, float maxDistance, out RaycastHit hit) => GetValueCollider().Raycast(origin, direction, maxDistance, out hit);
    public bool Raycast(Ray ray, float maxDistance, out RaycastHit hit) => Raycast(ray.Origin, ray.Direction, maxDistance, out hit);

    public virtual void ReceiveRemoveCallback() => GetValueCollider().ReceiveRemoveCallback();
    public void IgnoreRemoveCallback() => GetValueCollider().IgnoreRemoveCallback();

    /// <summary>
    /// A new setter takes its collider from here, so that EndStep comes before the change. A getter
    /// uses GetValueCollider, which doesn't call EndStep.
    /// </summary>
    protected NonAlloc.Collider Changing()
    {
        EndStep();
        return GetValueCollider();
    }
}
