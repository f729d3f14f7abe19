/*
 * Builds the descriptions for new colliders from sizes, offsets and group numbers, so that callers
 * needn't fill them in. Each method puts the shared part together with Common, adds the measures
 * of its shape and calls the actor's own Add method. The overloads on the Easy actor accept null
 * and return class objects. Those on the NonAlloc actor return value colliders of the matching
 * shape.
 */
using ZPhysx.NonAlloc;
using RigidActor = ZPhysx.Easy.RigidActor;

namespace ZPhysx;

/// <summary>Colliders from plain numbers. Without an actor, or when it refuses, there is none.</summary>
public static class RigidActorExtensions
{
    /// <summary>
    /// Takes whole edges and halves them for the description: a size of (2, 4, 6) becomes a
    /// HalfSize of (1, 2, 3). With a null actor the description isn't even built.
    /// </summary>
    public static Easy.BoxCollider? AddBoxCollider(this RigidActor? actor, Vector3 size, Vector3 center, Quaternion rotation, int queryGroup, int simulationGroup, bool isTrigger) =>
        actor?.AddBoxCollider(new BoxDesc { CommonDesc = Common(center, rotation, queryGroup, simulationGroup, isTrigger), HalfSize = size * 0.5f });

    /// <summary>
    /// Has no rotation parameter, since a sphere looks the same however it is turned; the pose gets
    /// the identity.
    /// </summary>
    public static Easy.SphereCollider? AddSphereCollider(this RigidActor? actor, float radius, Vector3 center, int queryGroup, int simulationGroup, bool isTrigger) =>
        actor?.AddSphereCollider(new SphereDesc { CommonDesc = Common(center, Quaternion.Identity, queryGroup, simulationGroup, isTrigger), Radius = radius });

    /// <summary>
    /// Radius and height go into the description unchanged; nothing is halved as it is for the box.
    /// </summary>
    public static Easy.CapsuleCollider? AddCapsuleCollider(this RigidActor? actor, float radius, float height, Vector3 center, Quaternion rotation, int queryGroup, int simulationGroup, bool isTrigger) =>
        actor?.AddCapsuleCollider(new CapsuleDesc { CommonDesc = Common(center, rotation, queryGroup, simulationGroup, isTrigger), Radius = radius, Height = height });

    /// <summary>
    /// The mesh is passed itself, and its id is written into the description as well, so the two
    /// agree. GetId is called only if there is an actor, because the null check skips the arguments
    /// too.
    /// </summary>
    public static Easy.ConvexCollider? AddConvexCollider(this RigidActor? actor, ConvexMesh mesh, Vector3 scale, Vector3 center, Quaternion rotation, int queryGroup, int simulationGroup, bool isTrigger) =>
        actor?.AddConvexCollider(new ConvexMeshDesc { CommonDesc = Common(center, rotation, queryGroup, simulationGroup, isTrigger), MeshId = mesh.GetId(), Scale = scale }, mesh);

    /// <summary>
    /// Here the id alone names the mesh, and it has to be one that the given cache can supply.
    /// </summary>
    public static Easy.ConvexCollider? AddConvexCollider(this RigidActor? actor, int meshId, MeshCache meshCache, Vector3 scale, Vector3 center, Quaternion rotation, int queryGroup, int simulationGroup, bool isTrigger) =>
        actor?.AddConvexCollider(new ConvexMeshDesc { CommonDesc = Common(center, rotation, queryGroup, simulationGroup, isTrigger), MeshId = meshId, Scale = scale }, meshCache);

    /// <summary>
    /// Has no isTrigger parameter: a triangle mesh made here is never a trigger, as the false given
    /// to Common shows.
    /// </summary>
    public static Easy.TriangleMeshCollider? AddTriangleMeshCollider(this RigidActor? actor, TriangleMesh mesh, Vector3 scale, Vector3 center, Quaternion rotation, int queryGroup, int simulationGroup) =>
        actor?.AddTriangleMeshCollider(new TriangleMeshDesc { CommonDesc = Common(center, rotation, queryGroup, simulationGroup, false), MeshId = mesh.GetId(), Scale = scale }, mesh);

    /// <summary>
    /// The cache comes before the id here, while the convex overload takes the id first.
    /// </summary>
    public static Easy.TriangleMeshCollider? AddTriangleMeshCollider(this RigidActor? actor, MeshCache meshCache, int meshId, Vector3 scale, Vector3 center, Quaternion rotation, int queryGroup, int simulationGroup) =>
        actor?.AddTriangleMeshCollider(new TriangleMeshDesc { CommonDesc = Common(center, rotation, queryGroup, simulationGroup, false), MeshId = meshId, Scale = scale }, meshCache);

    /// <summary>
    /// This path doesn't go through Changing of the Easy actor, so whoever has begun a step calls
    /// EnsureNotSimulating on the scene first. The size is whole edges here too.
    /// </summary>
    public static NonAlloc.BoxCollider AddBoxCollider(this NonAlloc.RigidActor actor, Vector3 size, Vector3 center, Quaternion rotation, int queryGroup, int simulationGroup, bool isTrigger) =>
        actor.AddBoxCollider(new BoxDesc { CommonDesc = Common(center, rotation, queryGroup, simulationGroup, isTrigger), HalfSize = size * 0.5f }).AsBox();

    /// <summary>
    /// As for the Easy actor, the pose gets the identity rotation; AsSphere then gives the view
    /// with the sphere's own measures.
    /// </summary>
    public static NonAlloc.SphereCollider AddSphereCollider(this NonAlloc.RigidActor actor, float radius, Vector3 center, int queryGroup, int simulationGroup, bool isTrigger) =>
        actor.AddSphereCollider(new SphereDesc { CommonDesc = Common(center, Quaternion.Identity, queryGroup, simulationGroup, isTrigger), Radius = radius }).AsSphere();

    public static NonAlloc.CapsuleCollider AddCapsuleCollider(this NonAlloc.RigidActor actor, float radius, float height, Vector3 center, Quaternion rotation, int queryGroup, int simulationGroup, bool isTrigger) =>
        actor.AddCapsuleCollider(new CapsuleDesc { CommonDesc = Common(center, rotation, queryGroup, simulationGroup, isTrigger), Radius = radius, Height = height }).AsCapsule();

    /// <summary>
    /// The center and rotation form the pose relative to the actor. Groups are cut to 16 bits by
    /// the casts, so only 0 to 65,535 arrive unchanged: unless overflow checks are on, 65,537
    /// becomes 1 and -1 becomes 65,535.
    /// </summary>
    static ColliderCommon Common(Vector3 center, Quaternion rotation, int queryGroup, int simulationGroup, bool isTrigger) =>
        new() { Pose = new(center, rotation), QueryGroup = (ushort)queryGroup, SimulationGroup = (ushort)simulationGroup, IsTrigger = isTrigger };
}
