/*
 * Refuses meshes: both overrides throw, so a description with a mesh is met with an exception and
 * not with a collider quietly left out.
 */
using ZPhysx;
using ZPhysx.NonAlloc;

namespace Orvex.Physx;

/// <summary>Content with boxes, spheres and capsules only.</summary>
public sealed class SimpleShapeColliderRoot : ColliderRootBase
{
    protected override void CreateTriangleMeshCollider(RigidActor actor, in TriangleMeshDesc desc) => throw NoMeshes();
    protected override void CreateConvexMeshCollider(RigidActor actor, in ConvexMeshDesc desc) => throw NoMeshes();
}
