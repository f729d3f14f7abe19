/*
 * Treats a collider as a triangle mesh whose scale can be set here but not read back.
 */
using static VeltEngine.Physics.PhysicsLibrary;

namespace ZPhysx.NonAlloc;

public struct TriangleMeshCollider(Collider collider) : IColliderWrap
{
    public Collider Collider = collider;

    public readonly Vector3 Scale { set => collider_set_scale(Collider.GetId(), value); }

    public static implicit operator Collider(TriangleMeshCollider c) => c.Collider;
}
