/*
 * Builds up a push along the zone's axis and replaces its vertical part with a fading hover speed
 * near the top of an upright zone. DoAddition drives both the wind speed and the hover state;
 * DoDecline lets the wind speed fade without hovering. Neither follows the entity's own direction.
 */
using DAraz.Pool;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Blows along the zone's own axis, ever stronger, and holds who reaches the top of an upright one there.</summary>
public sealed class WindZoneAttachVelInfo : AttachVelocityBase
{
    float hoverSpeedY_;
    float currentAttachSpeed_;
    bool isHover_;

    public float AttachSpeed { get; set; }

    /// <summary>Faces along the wind.</summary>
    public Quaternion SpeedRotation { get; set; }

    /// <summary>Above the source.</summary>
    public float WindZoneHeight { get; set; }

    public override EAttachVelocitySource AttachSourceType => EAttachVelocitySource.WindZone;

    public override Vector3 DoAddition(Vector3 curVelocity, float deltaTime, bool isEntityForward)
    {
        var change = Mathf.Clamp01(Global.WindZoneSpeedDamping * deltaTime);
        var wind = SpeedRotation * Vector3.Forward;
        // Closes a share of the gap to AttachSpeed: for 10 and a change of 0.5 it runs 0, 5, 7.5,
        // 8.75. The clamp keeps a long frame from overshooting.
        currentAttachSpeed_ += (AttachSpeed - currentAttachSpeed_) * change;
        var add = wind * currentAttachSpeed_;
        var isNearTop = Source is { } source && Vector3.Angle(wind, Vector3.Up) <= Global.WindZoneHoverAngle
            && MathF.Abs(Host.GetLocalAttrVirtualPos().Y - (source.GetLocalAttrVirtualPos().Y + WindZoneHeight)) < Global.WindZoneHoverHeightToTop;
        // On entry the hover starts from the full vertical speed of that moment, so the entity
        // doesn't stop with a jerk.
        if (isNearTop != isHover_)
            (isHover_, hoverSpeedY_) = (isNearTop, curVelocity.Y + add.Y);
        if (!isHover_)
            return add;
        hoverSpeedY_ -= hoverSpeedY_ * change;
        // Taking off curVelocity.Y leaves hoverSpeedY_ as the sum. With a current 2, a wind of 6
        // and a change of 0.25, the hover speed starts at 8, falls to 6, and 4 is returned.
        return new(add.X, hoverSpeedY_ - curVelocity.Y, add.Z);
    }

    public override Vector3 DoDecline(Vector3 curVelocity, float deltaTime, bool isEntityForward)
    {
        currentAttachSpeed_ -= currentAttachSpeed_ * Mathf.Clamp01(Global.WindZoneSpeedDamping * deltaTime);
        return SpeedRotation * Vector3.Forward * currentAttachSpeed_;
    }

    public override void ResetSpeed() => currentAttachSpeed_ = 0;

    public override void OnRecycle()
    {
        base.OnRecycle();
        // The base call resets the wind speed through ResetSpeed, but the hover state has to be
        // cleared here.
        hoverSpeedY_ = 0;
        isHover_ = false;
    }

    public override void Recycle() => ZObjectPool<WindZoneAttachVelInfo>.Shared.Recycle(this);
}
