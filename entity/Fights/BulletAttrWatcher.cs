/*
 * Copies the server's bullet attributes into AttrBulletComponent and fires EffectChangeState when
 * the effect type changes. OnCreate notes the starting type before it calls OnAttrChanged, so
 * creation fills the component without firing that event.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Hands on what the server says of a bullet, at once.</summary>
public sealed class BulletAttrWatcher : ZEntityAttrWatcher
{
    const float OfTenThousand = 10_000;

    static readonly uint[] sCheckAttrIndex_ = [.. ((EAttrType[])
    [
        EAttrType.AttrEffectType, EAttrType.AttrBulletStage, EAttrType.AttrBulletCanMove, EAttrType.AttrBulletCantHit, EAttrType.AttrBulletTargetPos,
        EAttrType.AttrBulletSpeedChangePCT,
    ]).Select(ZAttrCreator.ToIndex)];

    EBulletEffectType beforeType_;

    public override bool IsImmediateExecuteValueChange => true;

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate()
    {
        beforeType_ = (EBulletEffectType)Host.GetAttr<int>(EAttrType.AttrEffectType);
        OnAttrChanged();
    }

    public override void OnAttrChanged()
    {
        var type = (EBulletEffectType)Host.GetAttr<int>(EAttrType.AttrEffectType);
        // All watched attributes share this callback; without the comparison, a mere change of
        // stage would fire the effect event again.
        if (type != beforeType_)
        {
            beforeType_ = type;
            Host.FireEvent(EEventLocalType.EffectChangeState, type == EBulletEffectType.BulletWaterToIce ? EEffectChangeState.EWaterToIce : EEffectChangeState.EDefault, 0L);
        }
        using var writer = AttrComponentUtil.GetWriterNotifyNo<AttrBulletComponent>(Host);
        ref var bullet = ref writer.Value;
        (bullet.Stage, bullet.TargetPos) = (Host.GetAttr<int>(EAttrType.AttrBulletStage), Host.GetAttr<Vector3>(EAttrType.AttrBulletTargetPos));
        bullet.CantHit = Host.GetAttr<bool>(EAttrType.AttrBulletCantHit);
        // A bullet without this attribute may move; only an explicit false stops it.
        bullet.CanMove = !Host.TryGetAttr<bool>(EAttrType.AttrBulletCanMove, out var canMove) || canMove;
        // 10000 becomes 1 and 5000 becomes 0.5; the divisor is a float, since integer division
        // would cut 5000 to 0.
        bullet.SpeedRadio = Host.GetAttr<int>(EAttrType.AttrBulletSpeedChangePCT) / OfTenThousand;
    }
}
