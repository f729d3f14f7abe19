/*
 * Reaches a native actor through two numbers, its scene's handle and its own, which GetId joins
 * anew for each library call. Poses, flags and user data are therefore read from and written to
 * the library, with no copy kept here. Colliders that are added or looked up come back as numbers
 * and pass through Made, which ties them to the same scene. Remove ends the actor for all copies,
 * but only the value it is called on forgets the number; the others learn of it through IsValid.
 */
using static VeltEngine.Physics.PhysicsLibrary;

namespace ZPhysx.NonAlloc;

/// <summary>An actor by its name. It may outlive the actor: whether that lives is asked, never remembered.</summary>
public struct RigidActor(PhysxScene scene, ulong handle) : IUserDataHolder, IRemoveCallbackSwitcher, IEquatable<RigidActor>
{
    public PhysxScene Scene { get; } = scene;
    public ulong Handle { get; private set; } = handle;

    public readonly ulong ObjectId => Handle;

    /// <summary>
    /// Each read is a library call. Where the rotation is needed too, GetPositionAndRotation and
    /// SetPositionAndRotation handle both in one call.
    /// </summary>
    public readonly Vector3 Position
    {
        get
        {
            rigidactor_get_position(GetId(), out var position);
            return position;
        }
        set => rigidactor_set_position(GetId(), value);
    }

    public readonly Quaternion Rotation
    {
        get
        {
            rigidactor_get_rotation(GetId(), out var rotation);
            return rotation;
        }
        set => rigidactor_set_rotation(GetId(), value);
    }

    public readonly int ColliderCount => rigidactor_get_collider_count(GetId());
    public readonly bool IsStatic => rigidactor_is_static(GetId());
    public readonly bool Enabled { get => rigidactor_get_enabled(GetId()); set => rigidactor_set_enabled(GetId(), value); }

    /// <summary>
    /// Checks nothing: a default or removed actor gives an id with actor number 0. Use IsValid or
    /// CheckValid first when in doubt.
    /// </summary>
    public readonly RigidActorId GetId() => new(Scene.Handle, Handle);
    public readonly void SetPositionAndRotation(Vector3 position, Quaternion rotation) => rigidactor_set_pose(GetId(), position, rotation);
    public readonly void GetPositionAndRotation(out Vector3 position, out Quaternion rotation) => rigidactor_get_pose(GetId(), out position, out rotation);
    public readonly ulong GetUserData() => rigidactor_get_userdatga(GetId());
    public readonly void SetUserData(ulong data) => rigidactor_set_userdatga(GetId(), data);

    public readonly Collider AddBoxCollider(in BoxDesc desc) => Made(rigidactor_add_boxcollider(GetId(), desc));
    public readonly Collider AddSphereCollider(in SphereDesc desc) => Made(rigidactor_add_spherecollider(GetId(), desc));
    public readonly Collider AddCapsuleCollider(in CapsuleDesc desc) => Made(rigidactor_add_capsulecollider(GetId(), desc));
    /// <summary>
    /// Hands over the handle of the whole cache, while the overload with a ConvexMesh hands over
    /// that single mesh.
    /// </summary>
    public readonly Collider AddConvexCollider(in ConvexMeshDesc desc, MeshCache meshCache) => Made(rigidactor_add_convexcollider(GetId(), desc, meshCache.Handle));
    public readonly Collider AddTriangleMeshCollider(in TriangleMeshDesc desc, MeshCache meshCache) => Made(rigidactor_add_meshcollider(GetId(), desc, meshCache.Handle));
    /// <summary>
    /// A null or released mesh throws in Valid, before the library is called.
    /// </summary>
    public readonly Collider AddConvexCollider(in ConvexMeshDesc desc, ConvexMesh? mesh) => Made(rigidactor_add_convexcollider_sm(GetId(), desc, Valid(mesh)));
    public readonly Collider AddTriangleMeshCollider(in TriangleMeshDesc desc, TriangleMesh? mesh) => Made(rigidactor_add_meshcollider_sm(GetId(), desc, Valid(mesh)));

    public readonly Collider GetCollider(int index) => Made(rigidactor_get_collider(GetId(), index));

    /// <summary>With all its colliders.</summary>
    public void Remove()
    {
        // The release needs the number, so it must come before the zeroing.
        rigidactor_release(GetId());
        Handle = 0;
    }

    public readonly bool GetFlag(RigidActorFlag flag) => rigidactor_getflag(GetId(), (int)flag);
    public readonly void SetFlag(RigidActorFlag flag, bool value) => rigidactor_setflag(GetId(), (int)flag, value);

    /// <summary>The colliders keep their places in the world.</summary>
    public static bool MoveColliders(RigidActor from, RigidActor to) => rigidactor_move_colliders(from.GetId(), to.GetId());

    /// <summary>The collider keeps its place in the world.</summary>
    public readonly bool TakeCollider(Collider collider) => rigidactor_take_collider(GetId(), collider.GetId());

    /// <summary>
    /// The test for zero comes first, so a default or removed value answers false without a library
    /// call.
    /// </summary>
    public readonly bool IsValid() => Handle != 0 && rigidactor_is_valid(GetId());

    /// <summary>
    /// The other members do not call this themselves; it is for callers who prefer an exception to
    /// a false.
    /// </summary>
    public readonly void CheckValid()
    {
        if (!IsValid())
            throw new ObjectDisposedException(null, "rigidactor has been disposed");
    }

    public readonly void ReceiveRemoveCallback() => rigidactor_receive_remove_callback(GetId());
    public readonly void IgnoreRemoveCallback() => rigidactor_ignore_remove_callback(GetId());

    /// <summary>
    /// Numbers count only within their scene: actor 5 of one scene is not actor 5 of another. Such
    /// a pair shares a hash code, and this comparison tells them apart.
    /// </summary>
    public readonly bool Equals(RigidActor other) => Scene == other.Scene && Handle == other.Handle;
    public override readonly bool Equals(object? other) => other is RigidActor actor && Equals(actor);
    public override readonly int GetHashCode() => Handle.GetHashCode();
    public static bool operator ==(RigidActor a, RigidActor b) => a.Equals(b);
    public static bool operator !=(RigidActor a, RigidActor b) => !a.Equals(b);

    readonly Collider Made(ulong collider) => collider != 0 ? new(Scene, collider) : default;

    /// <summary>
    /// The pattern fails both for null and for a pointer of 0, so one throw covers both.
    /// </summary>
    static nint Valid(MeshBase? mesh) => mesh is { HandlePtr: not 0 } ? mesh.HandlePtr : throw new ArgumentException("mesh is not valid");
}
