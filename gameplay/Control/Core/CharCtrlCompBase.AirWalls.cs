/*
 * Shows a short effect at the spot where an actor's capsule touches an air wall. OnCollide goes
 * through the contacts, IsVisibleAirWall picks a wall that may be shown, and ZoneOf finds the zone
 * whose configuration can forbid it. The time of the last effect is static, so one actor's bump
 * also holds back the effect for the others.
 */
using Halvor;
using Orvex.Define;
using Orvex.Util;
using Orvex.Utility;
using Orvex.ZEffect;
using ZPhysx;
using ZPhysx.Easy;
using Zproto;

namespace Orvex.ZGame;

// An air wall shows itself where somebody bumps into it.
partial class CharCtrlCompBase
{
    const string AirWallEffect = "effect/common_new/env/zone/p_fx_zone_air_wall_block";
    const float AirWallEffectInterval = 1.8f;
    const float AirWallEffectTime = 1.2f;

    /// <summary>Of anybody's last bump.</summary>
    static double lastAirWallEffectTime = double.NegativeInfinity;

    readonly ZEventHandler onCollide_;

    protected CharCtrlCompBase() => onCollide_ = new(OnCollide);

    void OnCollide()
    {
        // After an effect at 10, a bump at 11 shows nothing and one at 12 does.
        if (ZTimeUtils.FrameTime - lastAirWallEffectTime <= AirWallEffectInterval)
            return;
        foreach (ref readonly var contact in CharCtrl!.ContactList.AsSpan(0, CharCtrl.ContactLength))
        {
            if (contact.collider is not { IsValid: true } collider || !IsVisibleAirWall(collider))
                continue;
            lastAirWallEffectTime = ZTimeUtils.FrameTime;
            var effect = EffectContext.Rent(AirWallEffect, EEffectType.Normal, EShowInfoType.EAttack);
            (effect.Position, effect.Rotation, effect.DestroyTime) = (contact.position, ZMathExtension.LookRotation(-contact.normal), AirWallEffectTime);
            ZEffectManager.Instance.AddEffect(Host, effect);
            return;
        }
    }

    /// <summary>
    /// Without a zone or its configuration the masked value is null, and the wall is shown.
    /// </summary>
    static bool IsVisibleAirWall(Collider collider) => PhysxExt.GetLayer(collider) == ZLayerUtils.LAYER_AIRWALL
        && !PhysxExt.CompareTag(collider, StringConstDefine.TAG_NO_COLLISION_EFFECT)
        && (ZoneOf(collider)?.GetZoneConfig()?.DataType & (int)ZoneDataTypeMask.DontShowAreaWallEffectMask) is null or 0;

    /// <summary>
    /// A wall with no zone among its parents may still belong to one as an attached piece.
    /// </summary>
    static ZoneLogicTrigger? ZoneOf(Collider collider) =>
        PhysxExt.GetTransform(collider) is { } place && place.Scenode.GetComponentInParent<ZoneLogicTrigger>(true) is { } zone ? zone
        : SubWallTrigger.TryGetAttachedSubWallTrigger(collider, out var piece) ? piece.TriggerParent : null;
}
