/*
 * Pushes an entity with constant speed while the ring holds it and takes that speed away evenly
 * afterwards. DoAddition stores the full speed, DoDecline lowers what was stored, and Push gives
 * either its direction.
 */
using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>Shoots through the ring at full speed.</summary>
public sealed class WindRingAttachVelInfo : AttachVelocityBase
{
    float currentAttachSpeed_;

    public float AttachSpeed { get; set; }

    /// <summary>What the speed loses per second afterwards.</summary>
    public float Decelerate { get; set; }

    /// <summary>Faces out of the ring.</summary>
    public Quaternion SpeedRotation { get; set; }

    public override EAttachVelocitySource AttachSourceType => EAttachVelocitySource.WindRing;

    public override Vector3 DoAddition(Vector3 curVelocity, float deltaTime, bool isEntityForward)
    {
        currentAttachSpeed_ = AttachSpeed;
        return Push(isEntityForward);
    }

    public override Vector3 DoDecline(Vector3 curVelocity, float deltaTime, bool isEntityForward)
    {
        // From 10 with a Decelerate of 4 and a deltaTime of 0.5 the speed goes to 8, then 6, and
        // ends at 0. A negative Decelerate counts as 0, so the push can't grow.
        currentAttachSpeed_ = MathF.Max(currentAttachSpeed_ - MathF.Max(Decelerate, 0) * deltaTime, 0);
        return Push(isEntityForward);
    }

    public override void ResetSpeed() => currentAttachSpeed_ = 0;

    public override void Recycle() => ZObjectPool<WindRingAttachVelInfo>.Shared.Recycle(this);

    Vector3 Push(bool isEntityForward) => (isEntityForward ? Host.GetAttrDir() : SpeedRotation) * Vector3.Forward * currentAttachSpeed_;
}
