/*
 * Treats a collider as a sphere whose radius lives in the library; the result of each read or
 * write goes through Failure.Check.
 */
using static VeltEngine.Physics.PhysicsLibrary;

namespace ZPhysx.NonAlloc;

public struct SphereCollider(Collider collider) : IColliderWrap
{
    public Collider Collider = collider;

    public readonly float Radius
    {
        get
        {
            Failure.Check(spherecollider_get_size(Collider.GetId(), out var radius));
            return radius;
        }
        set => Failure.Check(spherecollider_set_size(Collider.GetId(), value));
    }

    public static implicit operator Collider(SphereCollider c) => c.Collider;
}
