/*
 * Gives access to the size of a collider that is known to be a box, kept by the library and not in
 * this struct.
 */
using static VeltEngine.Physics.PhysicsLibrary;

namespace ZPhysx.NonAlloc;

public struct BoxCollider(Collider collider) : IColliderWrap
{
    public Collider Collider = collider;

    /// <summary>Whole edges.</summary>
    public readonly Vector3 Size
    {
        // Descriptions and casts use half sizes instead: edges of (2, 2, 2) here are (1, 1, 1)
        // there.
        get
        {
            Failure.Check(boxcollider_get_size(Collider.GetId(), out var size));
            return size;
        }
        set => Failure.Check(boxcollider_set_size(Collider.GetId(), value));
    }

    public static implicit operator Collider(BoxCollider c) => c.Collider;
}
