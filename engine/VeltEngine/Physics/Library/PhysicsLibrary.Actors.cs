/*
 * Offers the actors of a scene as flat functions that take ids and plain values. Each call looks
 * its actor up with Find and passes the work on to the actor or its scene. When nothing is found,
 * getters give a default, setters do nothing and the functions that add a collider return 0. The
 * private helpers at the end hold what the public functions share: placing, adding colliders and
 * switching flag bits.
 */
using ZPhysx;

namespace VeltEngine.Physics;

public static unsafe partial class PhysicsLibrary
{
    /// <summary>
    /// Size means something different for each collider type. A box keeps its half size here.
    /// </summary>
    public static ulong rigidactor_add_boxcollider(in RigidActorId a, in BoxDesc d) =>
        Add(a, new SceneCollider(ColliderType.Box) { Size = d.HalfSize.Fast() }, d.CommonDesc);

    /// <summary>
    /// A sphere keeps its radius in X and leaves the rest 0.
    /// </summary>
    public static ulong rigidactor_add_spherecollider(in RigidActorId a, in SphereDesc d) =>
        Add(a, new SceneCollider(ColliderType.Sphere) { Size = new(d.Radius, 0, 0) }, d.CommonDesc);

    /// <summary>
    /// A capsule keeps its radius in X and its height in Y.
    /// </summary>
    public static ulong rigidactor_add_capsulecollider(in RigidActorId a, in CapsuleDesc d) =>
        Add(a, new SceneCollider(ColliderType.Capsule) { Size = new(d.Radius, d.Height, 0) }, d.CommonDesc);

    /// <summary>
    /// An unknown cache or an unknown mesh in it both end as a null mesh, for which Add returns 0.
    /// </summary>
    public static ulong rigidactor_add_convexcollider(in RigidActorId a, in ConvexMeshDesc d, nint cache) =>
        Add(a, LibraryObject.Find<MeshCache>(cache)?.FindConvex(d.MeshId), d.Scale, d.CommonDesc);

    public static ulong rigidactor_add_meshcollider(in RigidActorId a, in TriangleMeshDesc d, nint cache) =>
        Add(a, LibraryObject.Find<MeshCache>(cache)?.FindTriangles(d.MeshId), d.Scale, d.CommonDesc);

    /// <summary>
    /// Takes the mesh itself by its handle, where the function without the suffix looks it up in a
    /// cache by MeshId.
    /// </summary>
    public static ulong rigidactor_add_convexcollider_sm(in RigidActorId a, in ConvexMeshDesc d, nint mesh) =>
        Add(a, LibraryObject.Find<ConvexMesh>(mesh), d.Scale, d.CommonDesc);

    public static ulong rigidactor_add_meshcollider_sm(in RigidActorId a, in TriangleMeshDesc d, nint mesh) =>
        Add(a, LibraryObject.Find<TriangleMesh>(mesh), d.Scale, d.CommonDesc);

    public static void rigidactor_get_position(in RigidActorId a, out Vector3 p) => p = Find(a)?.Position.Plain() ?? default;
    /// <summary>
    /// The null keeps the rotation the actor has.
    /// </summary>
    public static void rigidactor_set_position(in RigidActorId a, in Vector3 p) => Place(a, p, null);
    /// <summary>
    /// A missing actor gives the identity, since a quaternion of zeros is no rotation.
    /// </summary>
    public static void rigidactor_get_rotation(in RigidActorId a, out Quaternion q) => q = Find(a)?.Rotation.Plain() ?? Quaternion.Identity;
    public static void rigidactor_set_rotation(in RigidActorId a, in Quaternion q) => Place(a, null, q);

    public static void rigidactor_get_pose(in RigidActorId a, out Vector3 p, out Quaternion q)
    {
        rigidactor_get_position(a, out p);
        rigidactor_get_rotation(a, out q);
    }

    public static void rigidactor_set_pose(in RigidActorId a, in Vector3 p, in Quaternion q) => Place(a, p, q);
    public static ulong rigidactor_get_userdatga(in RigidActorId a) => Find(a)?.UserData ?? 0;
    /// <summary>
    /// The right side of such an assignment is not evaluated when the actor is missing.
    /// </summary>
    public static void rigidactor_set_userdatga(in RigidActorId a, ulong data) => Find(a)?.UserData = data;
    public static int rigidactor_get_collider_count(in RigidActorId a) => Find(a)?.Colliders.Count ?? 0;
    /// <summary>
    /// The cast makes a negative index huge, so one comparison rejects both -1 and an index past
    /// the end.
    /// </summary>
    public static ulong rigidactor_get_collider(in RigidActorId a, int i) => Find(a)?.Colliders is { } all && (uint)i < (uint)all.Count ? all[i].Handle : 0;

    public static void rigidactor_remove_collider(in RigidActorId a, in ColliderId c)
    {
        // A collider that belongs to another actor is left alone.
        if (Find(c) is { } collider && collider.Actor == Find(a))
            collider.Actor.Scene.Remove(collider);
    }

    /// <summary>They keep their places in the world.</summary>
    public static bool rigidactor_move_colliders(in RigidActorId from, in RigidActorId to)
    {
        // Both actors must exist, differ and share a scene. The check for the same actor also
        // matters for the loop below, which would not empty the list if colliders moved back into
        // it.
        if (Find(from) is not { } old || Find(to) is not { } actor || old == actor || old.Scene != actor.Scene)
            return false;
        // Ends only because MoveTo takes the collider out of the old list. Going from the last one
        // avoids walking a list that shrinks.
        while (old.Colliders.Count > 0)
            old.Colliders[^1].MoveTo(actor);
        return true;
    }

    /// <summary>It keeps its place in the world.</summary>
    public static bool rigidactor_take_collider(in RigidActorId a, in ColliderId c)
    {
        if (Find(a) is not { } actor || Find(c) is not { } collider || collider.Actor.Scene != actor.Scene)
            return false;
        // A collider the actor already has counts as taken, so the result is still true.
        if (collider.Actor != actor)
            collider.MoveTo(actor);
        return true;
    }

    public static bool rigidactor_is_valid(in RigidActorId a) => Find(a) != null;
    public static bool rigidactor_is_static(in RigidActorId a) => Find(a)?.IsStatic ?? false;
    public static bool rigidactor_is_kinematic(in RigidActorId a) => Find(a)?.IsKinematic ?? false;
    public static bool rigidactor_is_sleeping(in RigidActorId a) => Find(a)?.IsSleeping ?? false;
    public static bool rigidactor_get_enabled(in RigidActorId a) => Find(a)?.IsEnabled ?? false;
    public static void rigidactor_set_enabled(in RigidActorId a, bool on) => Find(a)?.IsEnabled = on;
    public static void rigidactor_set_kinematic(in RigidActorId a, bool on) => Find(a)?.IsKinematic = on;
    /// <summary>
    /// True if any of the given bits is set, not only if all are.
    /// </summary>
    public static bool rigidactor_getflag(in RigidActorId a, int flag) => Find(a) is { } actor && ((int)actor.Flags & flag) != 0;
    /// <summary>
    /// Reads the current flags, changes the given bits and writes the whole value back, so the
    /// other bits survive.
    /// </summary>
    public static void rigidactor_setflag(in RigidActorId a, int flag, bool on) => Find(a)?.Flags = (RigidActorFlag)Switch((int)(Find(a)?.Flags ?? 0), flag, on);
    public static void rigidactor_wakeup(in RigidActorId a) => Find(a)?.IsSleeping = false;
    public static void rigidactor_put_to_sleep(in RigidActorId a) => Find(a)?.IsSleeping = true;

    public static void rigidactor_release(in RigidActorId a)
    {
        if (Find(a) is { } actor)
            actor.Scene.Remove(actor);
    }

    public static void rigidactor_get_velocity(in RigidActorId a, out Vector3 v) => v = Find(a)?.Velocity.Plain() ?? default;
    public static void rigidactor_get_angular_velocity(in RigidActorId a, out Vector3 v) => v = Find(a)?.AngularVelocity.Plain() ?? default;

    public static void rigidactor_set_velocity(in RigidActorId a, in Vector3 v, bool wake)
    {
        // A velocity with NaN or infinity is dropped whole. The right side is read before Velocity
        // is set, so without wake the actor keeps the sleep state it had; with wake it is awake. A
        // call never puts an actor to sleep.
        if (Find(a) is { } actor && v.Fast().IsFinite())
            (actor.Velocity, actor.IsSleeping) = (v.Fast(), actor.IsSleeping && !wake);
    }

    public static void rigidactor_set_angular_velocity(in RigidActorId a, in Vector3 v, bool wake)
    {
        // Same rules as for the linear velocity.
        if (Find(a) is { } actor && v.Fast().IsFinite())
            (actor.AngularVelocity, actor.IsSleeping) = (v.Fast(), actor.IsSleeping && !wake);
    }

    public static void rigidactor_add_force(in RigidActorId a, in Vector3 v, int mode, bool wake) => Find(a)?.Push(v.Fast(), (ForceMode)mode, wake);
    public static void rigidactor_add_torque(in RigidActorId a, in Vector3 v, int mode, bool wake) => Find(a)?.Twist(v.Fast(), (ForceMode)mode, wake);

    /// <summary>
    /// The second Find supplies the old flags; its fallback of 0 only satisfies the compiler, as
    /// the outer one has already found the actor.
    /// </summary>
    public static void rigidactor_set_dynamic_flag(in RigidActorId a, byte flag, bool on) =>
        Find(a)?.DynamicFlags = (byte)Switch(Find(a)?.DynamicFlags ?? 0, flag, on);

    public static bool rigidactor_get_dynamic_flag(in RigidActorId a, byte flag) => Find(a) is { } actor && (actor.DynamicFlags & flag) != 0;

    public static void rigidactor_set_dynamic_lock_flag(in RigidActorId a, ushort flag, bool on) =>
        Find(a)?.Locks = (RigidDynamicLockFlag)Switch((int)(Find(a)?.Locks ?? 0), flag, on);

    public static bool rigidactor_get_dynamic_lock_flag(in RigidActorId a, ushort flag) => Find(a) is { } actor && ((ushort)actor.Locks & flag) != 0;
    public static void rigidactor_set_mass(in RigidActorId a, float v) => Find(a)?.Mass = v;
    public static float rigidactor_get_mass(in RigidActorId a) => Find(a)?.Mass ?? 0;
    public static void rigidactor_set_linear_damping(in RigidActorId a, float v) => Find(a)?.LinearDamping = v;
    public static float rigidactor_get_linear_damping(in RigidActorId a) => Find(a)?.LinearDamping ?? 0;
    public static void rigidactor_set_angular_damping(in RigidActorId a, float v) => Find(a)?.AngularDamping = v;
    public static float rigidactor_get_angular_damping(in RigidActorId a) => Find(a)?.AngularDamping ?? 0;
    public static void rigidactor_receive_remove_callback(in RigidActorId a) => Find(a)?.ReportsRemoval = true;
    public static void rigidactor_ignore_remove_callback(in RigidActorId a) => Find(a)?.ReportsRemoval = false;

    /// <summary>
    /// Null for either part keeps the actor's current value, so position and rotation can be set
    /// alone or together in one call of the actor's Place.
    /// </summary>
    static void Place(in RigidActorId a, in Vector3? p, in Quaternion? q)
    {
        if (Find(a) is { } actor)
            actor.Place(p?.Fast() ?? actor.Position, q?.Fast() ?? actor.Rotation);
    }

    /// <summary>
    /// The kind of mesh decides the collider type: anything that is not a ConvexMesh becomes a
    /// TriangleMesh collider. Size holds the scale here, not a measure.
    /// </summary>
    static ulong Add(in RigidActorId a, CollisionMesh? mesh, Vector3 scale, in ColliderCommon common) => mesh == null ? 0
        : Add(a, new SceneCollider(mesh is ConvexMesh ? ColliderType.ConvexMesh : ColliderType.TriangleMesh) { Mesh = mesh, Size = scale.Fast() }, common);

    /// <summary>
    /// Adding goes through the actor's scene, which returns the collider whose handle the caller
    /// gets.
    /// </summary>
    static ulong Add(in RigidActorId a, SceneCollider collider, in ColliderCommon common) =>
        Find(a) is { } actor ? actor.Scene.AddCollider(actor, collider, common).Handle : 0;

    /// <summary>
    /// With flags 5 and flag 4, on gives 5 again and off gives 1. A flag of several bits switches
    /// them together.
    /// </summary>
    static int Switch(int flags, int flag, bool on) => on ? flags | flag : flags & ~flag;
}
