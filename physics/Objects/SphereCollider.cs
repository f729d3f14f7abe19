/*
 * A sphere whose radius is read through GetValueCollider() but written through Changing(), both
 * inherited from Collider.
 */
using ZPhysx.NonAlloc;

namespace ZPhysx.Easy;

public class SphereCollider(PhysxScene scene, ulong handle) : Collider(scene, handle)
{
    public float Radius
    {
        get => GetValueCollider().AsSphere().Radius;
        set => Changing().AsSphere().Radius = value;
    }

    public override ConcreteType GetConcreteType() => ConcreteType.SphereCollider;
}
