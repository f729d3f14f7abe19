/*
 * Reads and changes a collider that lives in the library. The struct holds just a scene and a
 * handle; GetId joins them for nearly every native call, so properties set through one copy are
 * seen through all of them. Whoever keeps a value for long should ask IsValid or call CheckValid
 * before using it. GetRigidActor leads to the body the collider belongs to, and Remove takes it
 * off that body.
 */
using VeltEngine;
using static VeltEngine.Physics.PhysicsLibrary;

namespace ZPhysx.NonAlloc;

/// <summary>A collider by its name. It may outlive the collider: whether that lives is asked, never remembered.</summary>
public struct Collider(PhysxScene scene, ulong handle) : IUserDataHolder, IRemoveCallbackSwitcher, IEquatable<Collider>
{
    public PhysxScene Scene { get; } = scene;
    /// <summary>
    /// Only Remove changes it, to 0, which stands for no collider.
    /// </summary>
    public ulong Handle { get; private set; } = handle;

    public readonly ulong ObjectId => Handle;

    public readonly Vector3 LocalPosition
    {
        get
        {
            collider_get_local_position(GetId(), out var position);
            return position;
        }
        set => collider_set_local_position(GetId(), value);
    }

    public readonly Quaternion LocalRotation
    {
        get
        {
            collider_get_local_rotation(GetId(), out var rotation);
            return rotation;
        }
        set => collider_set_local_rotation(GetId(), value);
    }

    public readonly ushort QueryGroup { get => collider_get_query_group(GetId()); set => collider_set_query_group(GetId(), value); }
    public readonly ushort SimulationGroup { get => collider_get_simulation_group(GetId()); set => collider_set_simulation_group(GetId(), value); }
    public readonly bool Enabled { get => collider_getenabled(GetId()); set => collider_setenable(GetId(), value); }
    public readonly bool IsTrigger { get => collider_gettrigger(GetId()); set => collider_settrigger(GetId(), value); }

    /// <summary>In the world.</summary>
    public readonly Bounds Bounds
    {
        get
        {
            geometry_get_worldbounds(GetId(), out var min, out var max);
            // From corners to center and size: min (0, 0, 0) and max (2, 4, 6) give the center (1,
            // 2, 3) and the size (2, 4, 6).
            return new((min + max) / 2, max - min);
        }
    }

    public readonly ColliderId GetId() => new(Scene.Handle, Handle);
    /// <summary>
    /// Tells which of the As methods in ColliderExtension fits this collider.
    /// </summary>
    public readonly ColliderType GetColliderType() => (ColliderType)collider_get_type(GetId());

    public readonly RigidActor GetRigidActor()
    {
        // The library's answer is checked here, so a collider that is gone throws and doesn't
        // yield a meaningless actor.
        Failure.Check(collider_get_rigid(GetId(), out var actor));
        return new(Scene, actor);
    }

    public readonly ulong GetUserData() => collider_get_userdata(GetId());
    public readonly void SetUserData(ulong data) => collider_set_userdata(GetId(), data);
    public readonly void SetLocalPose(Vector3 position, Quaternion rotation) => collider_set_local_pose(GetId(), position, rotation);
    public readonly void GetLocalPose(out Vector3 position, out Quaternion rotation) => collider_get_local_pose(GetId(), out position, out rotation);

    /// <summary>
    /// The collider is taken off by its actor, so that is looked up first, and a collider already
    /// gone throws there. Only this value forgets its handle; other copies keep theirs, no longer
    /// equal this one, and learn of the removal through IsValid.
    /// </summary>
    public void Remove()
    {
        rigidactor_remove_collider(GetRigidActor().GetId(), GetId());
        Handle = 0;
    }

    /// <summary>
    /// Sets both groups in one call, where the two properties need one each.
    /// </summary>
    public readonly void SetGroups(ushort queryGroup, ushort simulationGroup) => collider_set_groups(GetId(), queryGroup, simulationGroup);
    public readonly bool GetFlag(ShapeFlag flag) => collider_getflag(GetId(), (int)flag);
    public readonly void SetFlag(ShapeFlag flag, bool value) => collider_setflag(GetId(), (int)flag, value);
    /// <summary>
    /// A handle of 0 is answered here without a call into the library.
    /// </summary>
    public readonly bool IsValid() => Handle != 0 && collider_is_valid(GetId());

    /// <summary>
    /// For callers who want an exception where IsValid gives false.
    /// </summary>
    public readonly void CheckValid()
    {
        if (!IsValid())
            throw new ObjectDisposedException(null, "collider has been disposed");
    }

    public readonly Vector3 ClosestPoint(Vector3 point)
    {
        geometry_get_closest_point(point, GetId(), out var closest);
        return closest;
    }

    /// <summary>Asks this collider alone.</summary>
    public readonly bool Raycast(Vector3 origin, Vector3 direction, float maxDistance, out RaycastHit hit) =>
        collider_raycast(GetId(), origin, direction.Normalized, maxDistance, out hit);

    /// <summary>
    /// Callbacks are switched for the collider in the library, not for this value, so any copy may
    /// switch them on or off.
    /// </summary>
    public readonly void ReceiveRemoveCallback() => collider_receive_remove_callback(GetId());
    public readonly void IgnoreRemoveCallback() => collider_ignore_remove_callback(GetId());

    public readonly bool Equals(Collider other) => Scene == other.Scene && Handle == other.Handle;
    public override readonly bool Equals(object? other) => other is Collider collider && Equals(collider);
    /// <summary>
    /// Taken from the handle, so it changes when Remove clears that; a value used as a key should
    /// not be removed through that same variable.
    /// </summary>
    public override readonly int GetHashCode() => Handle.GetHashCode();
    public static bool operator ==(Collider a, Collider b) => a.Equals(b);
    public static bool operator !=(Collider a, Collider b) => !a.Equals(b);
}
