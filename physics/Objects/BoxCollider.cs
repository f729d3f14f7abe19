/*
 * Gives a box collider its size, read straight from the value collider and written through
 * Changing, which calls EndStep first.
 */
using ZPhysx.NonAlloc;

namespace ZPhysx.Easy;

public sealed class BoxCollider(PhysxScene scene, ulong handle) : Collider(scene, handle)
{
    /// <summary>Whole edges.</summary>
    public Vector3 Size
    {
        get => GetValueCollider().AsBox().Size;
        set => Changing().AsBox().Size = value;
    }

    public override ConcreteType GetConcreteType() => ConcreteType.BoxCollider;
}
