/*
 * Sends an effect to each target along a Bezier curve through three points. ZTargetsShowInfo
 * starts each one after its own delay and calls UpdateEffect in later frames, which sets the
 * points again as the target moves. CommonTime is the lifetime of every flight here, not a part of
 * the delay.
 */
using DAraz.Pool;
using DAraz.Pool.Collections;
using Orvex.ZEffect;

namespace Orvex.ZGame;

/// <summary>Flies from the host over a point above the middle to each target, and meets it when its time is over.</summary>
public sealed class ZParabolaEffectShowInfo : ZTargetsShowInfo<ZParabolaEffectShowInfo, ParabolaEffectData>
{
    protected override float DelayOf(in MultiEffectRuntimeData target) => target.DelayTime;

    protected override long AddEffect(ref MultiEffectRuntimeData target)
    {
        var context = ShowEffects.Rent(this, Data.fxpath, Data.Share, FromUuid);
        (context.DestroyTime, context.Scale, context.BindTrans) = (CommonTime, Data.Share.scale, Data.attach);
        context.PosModel = EffectContext.EPosModel.Bessel;
        context.BesselInfo!.BezierCurve = ZObjectPool<ZMathBezierCurve>.Shared.Rent();
        // Done before the effect is added, so that it has a path from its first moment.
        updateCurvePoint(ref target, context);
        var uid = context.Uid;
        ZEffectManager.Instance.AddEffect(Host!, context);
        return uid;
    }

    protected override void UpdateEffect(ref MultiEffectRuntimeData target, bool isThere)
    {
        // Goes on while the target is there, or as long as the start isn't settled. After that the
        // last curve stays.
        if ((isThere || target.StartPos is null) && ZEffectManager.Instance.GetEffectContext(target.EffectId) is { } context)
            updateCurvePoint(ref target, context);
    }

    void updateCurvePoint(ref MultiEffectRuntimeData target, EffectContext context)
    {
        ref var hand = ref context.TransformBinder;
        // A settled start is used again. Otherwise it is the bound hand, or the host's position
        // while there is none.
        var start = target.StartPos ?? (hand.IsBound ? hand.Position : Host!.GetLocalAttrVirtualPos()) + Data.Share.offset * ShowEffects.SizeOf(Host!);
        // What has left the hand doesn't follow it, but the hand may be found late.
        if (hand.IsBound || string.IsNullOrEmpty(context.BindTrans))
            target.StartPos = start;
        var aim = target.TargetPos;
        // The height counts from the start, not from the aim: start (0, 1, 0), aim (4, 0, 2) and
        // MaxHeight 3 give (2, 4, 1).
        var middle = new Vector3((start.X + aim.X) / 2, start.Y + Data.Share2.MaxHeight, (start.Z + aim.Z) / 2);
        // If no ground is found the curve ends at the aim itself.
        var end = Data.Share.inGround && ZPhysics.TryGetGroundStickPoint(aim, out var ground, true) ? ground : aim;
        var points = ZList<Vector3>.Rent();
        points.Add(start);
        points.Add(middle);
        points.Add(end);
        context.BesselInfo?.BezierCurve?.Init(points);
        ZList<Vector3>.Return(ref points!);
    }
}
