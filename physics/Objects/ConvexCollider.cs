/*
 * Stands for a collider of a convex mesh, whose scale is set but not read.
 */
using ZPhysx.NonAlloc;

namespace ZPhysx.Easy;

public class ConvexCollider(PhysxScene scene, ulong handle) : Collider(scene, handle)
{
    public Vector3 Scale { set => Changing().AsConvex().Scale = value; }

    public override ConcreteType GetConcreteType() => ConcreteType.ConvexCollider;
}
