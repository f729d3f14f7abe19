using ZPhysx;
using ZPhysx.NonAlloc;

namespace Orvex.Physx;

/// <summary>The meshes that a description names by number. Colliders made of them stay when it is disposed.</summary>
public interface IColliderMeshes : IDisposable
{
    void AddTriangleMesh(RigidActor actor, in TriangleMeshDesc desc);
    void AddConvexMesh(RigidActor actor, in ConvexMeshDesc desc);
}
