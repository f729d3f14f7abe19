using DAraz.Pool;
using DAraz.Pool.Collections;
using Orvex.ZEffect;

namespace Orvex.ZGame;

/// <summary>Flies from the host over a point above the middle to each target, and meets it when its time is over.</summary>
public sealed class ZParabolaEffectShowInfo : ZTargetsShowInfo<ZParabolaEffectShowInfo, ParabolaEffectData>
{
    protected override float DelayOf(in MultiEffectRuntimeData target) => target.DelayTime;

    protected override long AddEffect(in MultiEffectRuntimeData target)
    {
        var context = ShowEffects.Rent(this, Data.fxpath, Data.Share, FromUuid);
        (context.DestroyTime, context.Scale, context.BindTrans) = (CommonTime, Data.Share.scale, Data.attach);
        context.PosModel = EffectContext.EPosModel.Bessel;
        context.BesselInfo!.BezierCurve = ZObjectPool<ZMathBezierCurve>.Shared.Rent();
        updateCurvePoint(target.TargetPos, context);
        var uid = context.Uid;
        ZEffectManager.Instance.AddEffect(Host!, context);
        return uid;
    }

    protected override void UpdateEffect(in MultiEffectRuntimeData target, bool isThere)
    {
        // The way begins at a bone as soon as that is found.
        if (ZEffectManager.Instance.GetEffectContext(target.EffectId) is { } context && (isThere || !string.IsNullOrEmpty(context.BindTrans)))
            updateCurvePoint(target.TargetPos, context);
    }

    void updateCurvePoint(Vector3 target, EffectContext context)
    {
        var start = (context.TransformBinder.IsBound ? context.TransformBinder.Position : Host!.GetLocalAttrVirtualPos()) + Data.Share.offset * ShowEffects.SizeOf(Host!);
        var middle = new Vector3((start.X + target.X) / 2, start.Y + Data.Share2.MaxHeight, (start.Z + target.Z) / 2);
        var end = Data.Share.inGround && ZPhysics.TryGetGroundStickPoint(target, out var ground, true) ? ground : target;
        var points = ZList<Vector3>.Rent();
        points.Add(start);
        points.Add(middle);
        points.Add(end);
        context.BesselInfo?.BezierCurve?.Init(points);
        ZList<Vector3>.Return(ref points!);
    }
}
