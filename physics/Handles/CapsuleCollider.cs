/*
 * Reads and changes the radius and height of a capsule in the library. The struct holds only the
 * Collider it wraps, so its copies all speak of the same capsule. Failure.Check turns a false
 * answer from the library into an ObjectDisposedException.
 */
using static VeltEngine.Physics.PhysicsLibrary;

namespace ZPhysx.NonAlloc;

/// <summary>Lies along its own x axis.</summary>
public struct CapsuleCollider(Collider collider) : IColliderWrap
{
    public Collider Collider = collider;

    public readonly float Radius
    {
        get
        {
            Failure.Check(capsulecollider_get_radius(Collider.GetId(), out var radius));
            return radius;
        }
        set => Failure.Check(capsulecollider_set_radius(Collider.GetId(), value));
    }

    /// <summary>From cap to cap.</summary>
    public readonly float Height
    {
        get
        {
            Failure.Check(capsulecollider_get_height(Collider.GetId(), out var height));
            return height;
        }
        set => Failure.Check(capsulecollider_set_height(Collider.GetId(), value));
    }

    /// <summary>
    /// Sets both in one call, so the capsule never has the new height with the old radius. Height
    /// comes first here, unlike in the scene's capsule queries.
    /// </summary>
    public readonly void SetHeightAndRadius(float height, float radius) => Failure.Check(capsulecollider_set_shape(Collider.GetId(), height, radius));

    public static implicit operator Collider(CapsuleCollider c) => c.Collider;
}
