/*
 * Gives a capsule collider its radius and height, read from the value collider and written through
 * Changing. The identity rotations turn the capsule's own x axis: 90 degrees about z lays it along
 * y, 90 about y lays it along z.
 */
using ZPhysx.NonAlloc;

namespace ZPhysx.Easy;

public class CapsuleCollider(PhysxScene scene, ulong handle) : Collider(scene, handle)
{
    /// <summary>Lay a capsule, whose own axis is x, along each axis.</summary>
    public static readonly Quaternion IdentityX = Quaternion.Identity, IdentityY = Quaternion.Euler(0, 0, 90), IdentityZ = Quaternion.Euler(0, 90, 0);

    public float Radius
    {
        get => GetValueCollider().AsCapsule().Radius;
        set => Changing().AsCapsule().Radius = value;
    }

    /// <summary>From cap to cap.</summary>
    public float Height
    {
        get => GetValueCollider().AsCapsule().Height;
        set => Changing().AsCapsule().Height = value;
    }

    /// <summary>
    /// Sets both in one call, so the shape never has the new height with the old radius in between.
    /// </summary>
    public void SetHeightAndRadius(float height, float radius) => Changing().AsCapsule().SetHeightAndRadius(height, radius);

    public override ConcreteType GetConcreteType() => ConcreteType.CapsuleCollider;
}
