/*
 * Puts a barrier effect where an actor's capsule runs into an air wall. The collision event leads
 * to onCollide, which takes the first contact that HasBarrier accepts and stops there. The time of
 * the last barrier is shared by all actors and spaces the effects out.
 */
using Orvex.Define;
using Orvex.Util;
using Orvex.Utility;
using Orvex.ZEffect;
using ZPhysx;
using ZPhysx.Easy;

namespace Orvex.ZGame;

// Where a wall of air holds somebody back, a barrier shows for a moment.
partial class CharCtrlCompBase
{
    const double AIRWALL_EFFECT_INTERVAL_ = 1.8f;
    const float BarrierTime = 1.2f;
    const string AIRWALL_EFFECT_ADDR_ = "effect/common_new/env/zone/p_fx_zone_air_wall_block";

    /// <summary>Whoever ran into one.</summary>
    static double lastShowAirWallBlockTime_ = double.NegativeInfinity;

    /// <summary>
    /// Kept in a field because OnDestroy has to unregister the same object that OnCreate
    /// registered.
    /// </summary>
    readonly ZEventHandler onCollideEvent_;

    protected CharCtrlCompBase() => onCollideEvent_ = new(onCollide);

    // Each step on the ground is a collision, too.
    void onCollide()
    {
        // The difference is taken without its sign: with a last barrier at 500 and a clock back at
        // 0, a signed one would hold barriers back until after 501.8.
        var now = ZTimeUtils.FrameTime;
        // A new game begins at 0 again.
        if (CharCtrl is not { } body || Math.Abs(now - lastShowAirWallBlockTime_) <= AIRWALL_EFFECT_INTERVAL_)
            return;
        for (var i = 0; i < body.ContactLength; i++)
        {
            ref readonly var contact = ref body.ContactList[i];
            if (contact.collider is not { IsValid: true } wall || PhysxExt.GetLayer(wall) != ZLayerUtils.LAYER_AIRWALL || !HasBarrier(wall))
                continue;
            // Set only when a barrier shows, so that contacts with the ground do not use up the
            // interval.
            lastShowAirWallBlockTime_ = now;
            var effect = EffectContext.Rent(AIRWALL_EFFECT_ADDR_, EEffectType.Normal, EShowInfoType.EAttack);
            (effect.Position, effect.Rotation, effect.DestroyTime) = (contact.position, ZMathExtension.LookRotation(-contact.normal), BarrierTime);
            ZEffectManager.Instance.AddEffect(Host, effect);
            return;
        }
    }

    static bool HasBarrier(Collider wall)
    {
        if (PhysxExt.CompareTag(wall, StringConstDefine.TAG_NO_COLLISION_EFFECT))
            return false;
        var zone = PhysxExt.GetTransform(wall)?.Scenode.GetComponentInParent<ZoneLogicTrigger>();
        if (zone is null && SubWallTrigger.TryGetAttachedSubWallTrigger(wall, out var piece))
            zone = piece.TriggerParent;
        return zone is null || !zone || zone.GetZoneConfig() is not { } config || (config.DataType & (int)ZoneDataTypeMask.DontShowAreaWallEffectMask) == 0;
    }
}
