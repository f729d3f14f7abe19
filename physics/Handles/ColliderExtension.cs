/*
 * Turns a general Collider into the wrapper for its shape and finds the mesh behind a mesh
 * collider. The As methods only wrap and check nothing, so GetColliderType should be asked first
 * when the shape isn't known.
 */
using static VeltEngine.Physics.PhysicsLibrary;

namespace ZPhysx.NonAlloc;

public static class ColliderExtension
{
    // The caller knows the type.
    public static BoxCollider AsBox(this Collider collider) => new(collider);
    public static SphereCollider AsSphere(this Collider collider) => new(collider);
    public static CapsuleCollider AsCapsule(this Collider collider) => new(collider);
    public static ConvexCollider AsConvex(this Collider collider) => new(collider);
    public static TriangleMeshCollider AsTriangleMesh(this Collider collider) => new(collider);

    /// <summary>
    /// Both mesh shapes use the same native call; the overloads keep other shapes from being asked
    /// for a mesh.
    /// </summary>
    public static MeshHandle GetMeshHandle(this ConvexCollider collider) => new(collider_get_meshobj(collider.Collider.GetId()));
    public static MeshHandle GetMeshHandle(this TriangleMeshCollider collider) => new(collider_get_meshobj(collider.Collider.GetId()));

    /// <summary>A mesh without an owner belongs to whoever made it.</summary>
    public static bool HasOwner(this MeshHandle mesh) => mesh.GetOwnerHandle() != 0;
}
