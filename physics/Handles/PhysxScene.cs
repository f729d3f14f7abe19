/*
 * Drives a native physics scene through its handle: every method passes that handle to the
 * library, and the struct holds nothing else. A step is either one Simulate or a BeginSimulate
 * with its EndSimulate. Whatever the library makes comes back as a number, which is paired with
 * this scene to form a RigidActor, RigidBody or CharacterController. Whoever creates the scene
 * ends it with Dispose.
 */
using static VeltEngine.Physics.PhysicsLibrary;

namespace ZPhysx.NonAlloc;

/// <summary>A scene by its handle. Copies name the same scene.</summary>
public partial struct PhysxScene(nint handle) : IPhysxScene<ulong>, IDisposable, IEquatable<PhysxScene>
{
    public nint Handle { get; private set; } = handle;

    public static PhysxScene Create() => new(scene_create());

    /// <summary>The options stay the caller's.</summary>
    public static PhysxScene Create(SceneOptions options) => new(scene_create_with_options(options.Handle));

    public readonly void Simulate(float dt) => scene_simulate(Handle, dt);
    public readonly void BeginSimulate(float dt) => scene_begin_simulate(Handle, dt);
    public readonly void BeginSimulate(float dt, nint scratchBuffer, uint scratchBufferSize) => scene_begin_simulate2(Handle, dt, scratchBuffer, scratchBufferSize);
    public readonly void EndSimulate() => scene_end_simulate(Handle);
    public readonly void ProcessEvents() => scene_process_events(Handle);
    public readonly void FlushQueryUpdates() => scene_flushqueryupdates(Handle);
    public readonly void ForceDynamicTreeRebuild(bool rebuildStaticTree, bool rebuildDynamicTree) => scene_forcedynamictreerebuild(Handle, rebuildStaticTree, rebuildDynamicTree);

    /// <summary>
    /// The two flags say static and not kinematic; CreateRigidBody uses the same library call with
    /// the first one false.
    /// </summary>
    public readonly RigidActor CreateRigidStatic(Vector3 position, Quaternion rotation, ulong userdata) =>
        Actor(scene_create_rigidactor(Handle, true, false, position, rotation, userdata));

    /// <summary>
    /// If the library makes nothing, the body wraps a default actor, so Actor.IsValid() tells
    /// whether it worked.
    /// </summary>
    public readonly RigidBody CreateRigidBody(bool isKinematic, Vector3 position, Quaternion rotation, ulong userdata) =>
        new(Actor(scene_create_rigidactor(Handle, false, isKinematic, position, rotation, userdata)));

    /// <summary>The meshes are those of the cache; the description stays the caller's.</summary>
    public readonly RigidActor CreateRigidActorByDesc(MeshCache? meshCache, RigidActorDesc desc, ulong userdata) =>
        Actor(scene_create_rigidactor_by_desc(Handle, meshCache?.Handle ?? 0, desc.Handle, userdata));

    public readonly CharacterController CreateCharacterController(in CCTDesc desc, Vector3 position, ulong userdata) =>
        scene_add_cct(Handle, position, desc, userdata) is var made and not 0 ? new(this, made) : default;

    /// <summary>
    /// Only pairs the hit's number with this scene and asks the library nothing, so the hit must
    /// come from this scene.
    /// </summary>
    public readonly Collider GetCollider(in RaycastHit hit) => new(this, hit.ColliderId);
    public readonly void SetUserData(ulong data) => scene_set_userdata(Handle, data);
    public readonly ulong GetUserData() => scene_get_userdata(Handle);

    /// <summary>
    /// Zeroes the handle in this value alone. Other copies keep the released number and must be
    /// neither used nor disposed afterwards.
    /// </summary>
    public void Dispose()
    {
        if (Handle != 0)
            scene_release(Handle);
        Handle = 0;
    }

    public readonly bool Equals(PhysxScene other) => Handle == other.Handle;
    public override readonly bool Equals(object? other) => other is PhysxScene scene && Equals(scene);
    public override readonly int GetHashCode() => (int)Handle;
    public static bool operator ==(PhysxScene a, PhysxScene b) => a.Equals(b);
    public static bool operator !=(PhysxScene a, PhysxScene b) => !a.Equals(b);

    /// <summary>
    /// Zero means nothing was made. The default actor has handle 0, for which IsValid answers
    /// false.
    /// </summary>
    readonly RigidActor Actor(ulong made) => made != 0 ? new(this, made) : default;
}
