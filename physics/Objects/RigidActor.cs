/*
 * Stands for an actor by its scene and handle, and is where colliders are added, found and moved.
 * Pose, enabling and collider changes take the value actor from Changing, which calls EndStep
 * first; reads use GetValueActor. A new collider comes back from the value actor as a handle, Made
 * turns it into the scene's object, and the Add method casts that to the class of its shape.
 */
namespace ZPhysx.Easy;

/// <summary>A place in the scene that colliders hang on.</summary>
public abstract class RigidActor(PhysxScene scene, ulong handle) : SceneObject(scene, handle), IRemoveCallbackSwitcher
{
    /// <summary>
    /// Virtual, so a derived class can give its own answer without asking the value actor.
    /// </summary>
    public virtual bool IsStatic => GetValueActor().IsStatic;

    public Vector3 Position
    {
        get => GetValueActor().Position;
        set => Changing().Position = value;
    }

    public Quaternion Rotation
    {
        get => GetValueActor().Rotation;
        set => Changing().Rotation = value;
    }

    public int ColliderCount => GetValueActor().ColliderCount;

    public bool Enabled
    {
        get => GetValueActor().Enabled;
        set => Changing().Enabled = value;
    }

    public NonAlloc.RigidActor GetValueActor() => new(new(SceneHandle), Handle);

    /// <summary>
    /// Null passes through the cast, so a refused collider comes back as null. An object of another
    /// class would throw here, so MakeCollider has to choose the class that fits the shape.
    /// </summary>
    public BoxCollider? AddBoxCollider(in BoxDesc desc) => (BoxCollider?)Made(Changing().AddBoxCollider(desc));
    public SphereCollider? AddSphereCollider(in SphereDesc desc) => (SphereCollider?)Made(Changing().AddSphereCollider(desc));
    public CapsuleCollider? AddCapsuleCollider(in CapsuleDesc desc) => (CapsuleCollider?)Made(Changing().AddCapsuleCollider(desc));
    /// <summary>
    /// The mesh is looked for in the cache, by the MeshId of the description; the next overload is
    /// given the mesh itself.
    /// </summary>
    public ConvexCollider? AddConvexCollider(in ConvexMeshDesc desc, MeshCache meshCache) => (ConvexCollider?)Made(Changing().AddConvexCollider(desc, meshCache));
    public ConvexCollider? AddConvexCollider(in ConvexMeshDesc desc, ConvexMesh? mesh) => (ConvexCollider?)Made(Changing().AddConvexCollider(desc, mesh));
    public TriangleMeshCollider? AddTriangleMeshCollider(in TriangleMeshDesc desc, MeshCache meshCache) => (TriangleMeshCollider?)Made(Changing().AddTriangleMeshCollider(desc, meshCache));
    public TriangleMeshCollider? AddTriangleMeshCollider(in TriangleMeshDesc desc, TriangleMesh? mesh) => (TriangleMeshCollider?)Made(Changing().AddTriangleMeshCollider(desc, mesh));

    /// <summary>
    /// Sets both in one call, so the actor is never at the new position with the old rotation.
    /// </summary>
    public void SetPositionAndRotation(Vector3 position, Quaternion rotation) => Changing().SetPositionAndRotation(position, rotation);
    public void GetPositionAndRotation(out Vector3 position, out Quaternion rotation) => GetValueActor().GetPositionAndRotation(out position, out rotation);
    /// <summary>
    /// The shape isn't known beforehand, so the result stays a plain Collider for the caller to
    /// test. It only reads, so EndStep is not called.
    /// </summary>
    public Collider? GetCollider(int index) => Made(GetValueActor().GetCollider(index));
    public bool GetFlag(RigidActorFlag flag) => GetValueActor().GetFlag(flag);
    public void SetFlag(RigidActorFlag flag, bool value) => GetValueActor().SetFlag(flag, value);
    public override ulong GetUserData() => GetValueActor().GetUserData();
    public override void SetUserData(ulong data) => GetValueActor().SetUserData(data);

    /// <summary>With all its colliders.</summary>
    public void Destroy()
    {
        // Does nothing on an object that is no longer valid, so EndStep isn't called for it.
        if (IsValid)
            Changing().Remove();
    }

    /// <summary>
    /// EndStep is called through the first actor only, which is enough for both as long as they are
    /// in the same scene.
    /// </summary>
    public static void MoveColliders(RigidActor from, RigidActor to) => NonAlloc.RigidActor.MoveColliders(from.Changing(), to.GetValueActor());
    /// <summary>
    /// EndStep is called through this actor; the collider is only passed on as a value.
    /// </summary>
    public void TakeCollider(Collider collider) => Changing().TakeCollider(collider.GetValueCollider());

    public virtual void ReceiveRemoveCallback() => GetValueActor().ReceiveRemoveCallback();
    public void IgnoreRemoveCallback() => GetValueActor().IgnoreRemoveCallback();

    NonAlloc.RigidActor Changing()
    {
        EndStep();
        return GetValueActor();
    }

    /// <summary>
    /// The way from a value collider to the class object of this scene; null where MakeCollider
    /// gives none.
    /// </summary>
    Collider? Made(NonAlloc.Collider collider) => Scene.MakeCollider(collider.Handle);
}
