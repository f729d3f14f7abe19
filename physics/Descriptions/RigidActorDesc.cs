/*
 * Builds an actor's description in the library's memory and holds the handle to it. Create makes
 * it and sets the base data, the Add methods append colliders, and SceneDesc.AddRigidActor takes
 * it into a scene, after which it may be disposed.
 */
using static VeltEngine.Physics.PhysicsLibrary;

namespace ZPhysx;

/// <summary>The description of an actor with its colliders, as the library holds it.</summary>
public struct RigidActorDesc : IDisposable
{
    public nint Handle { get; private set; }

    /// <summary>Whether this value releases it.</summary>
    public bool IsOwner { get; private set; }

    public readonly bool IsStatic => rigidactor_desc_isstatic(Handle);

    /// <summary>
    /// Only values made here own their handle; a default value doesn't, and its Dispose does
    /// nothing.
    /// </summary>
    public static RigidActorDesc Create(bool isStatic, bool isKinematic, Vector3 position, Quaternion rotation)
    {
        var desc = new RigidActorDesc { Handle = rigidactor_desc_create(), IsOwner = true };
        rigidactor_desc_set_baseinfo(desc.Handle, isStatic, isKinematic, position, rotation);
        return desc;
    }

    public readonly void AddBox(in BoxDesc desc) => rigidactor_desc_add_box(Handle, desc);
    public readonly void AddSphere(in SphereDesc desc) => rigidactor_desc_add_sphere(Handle, desc);
    public readonly void AddCapsule(in CapsuleDesc desc) => rigidactor_desc_add_capsule(Handle, desc);
    public readonly void AddTriangleMesh(in TriangleMeshDesc desc) => rigidactor_desc_add_trianglemesh(Handle, desc);
    public readonly void AddConvexMesh(in ConvexMeshDesc desc) => rigidactor_desc_add_convexmesh(Handle, desc);

    /// <summary>
    /// Clearing IsOwner makes a second call harmless, but only on this value: a copy keeps its own
    /// flag, so just one of the copies may be disposed. Handle keeps its old number and must not be
    /// used afterwards.
    /// </summary>
    public void Dispose()
    {
        if (IsOwner)
            rigidactor_desc_release(Handle);
        IsOwner = false;
    }
}
