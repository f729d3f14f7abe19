/*
 * Runs one effect along a curve from the summoner to the host. OnShow binds a point on each;
 * OnUpdate waits until both have a position, adds the effect once, and from then on moves the
 * curve's end and scale with the host. OnStop removes the effect and unbinds the points.
 */
using DAraz;
using Orvex.ZEffect;

namespace Orvex.ZGame;

/// <summary>Runs along a drawn curve from whoever summoned the host to the host.</summary>
public sealed class PullEffectShowInfo : ZShowInfo<PullEffectShowInfo, PullEffectData>
{
    /// <summary>A curve has to lead somewhere.</summary>
    const float Shortest = 1e-3f;

    BoneTransformBinder startTrans_, endTrans_;
    Vector3? startPos_;
    /// <summary>
    /// 0 until the effect is asked for, above 0 while it has one, -1 when the curve could not be
    /// used.
    /// </summary>
    long uid_;
    float curveLen_;

    protected override void OnShow()
    {
        if (IsLoopClip)
            ZDebug.LogError("牵引轨道不可以是循环轨道 showId:{0} CategoryId:{1}", ShowId, CategoryId);
        else if (ShowContext.AttackerUuid != 0 && ZEntityMgr.Instance.TryGetEntity(ShowContext.AttackerUuid, out var summoner))
        {
            summoner.Model?.ModelGoComp?.TryBindTransform(Data.Share.startAttachPoint, ref startTrans_);
            Host!.Model?.ModelGoComp?.TryBindTransform(Data.Share.endAttachPoint, ref endTrans_);
        }
        else
            ZDebug.LogError("牵引轨道没有 召唤者 showId:{0} CategoryId:{1}", ShowId, CategoryId);
    }

    protected override void OnUpdate(float deltaTime)
    {
        // The start is taken once and its point let go, so the curve does not follow the summoner
        // afterwards.
        if (startPos_ is null && startTrans_.TryGetPosition(out var hand))
        {
            startPos_ = hand;
            startTrans_.Unbind();
        }
        if (startPos_ is not { } start || !endTrans_.TryGetPosition(out var end))
            return;
        // The effect is added in the first frame that knows both ends. Later the curve is
        // stretched to fit: with a length of 4 and ends 10 apart, the scale is 2.5.
        if (uid_ == 0)
            addEffect(Data.Share.fxpath, start);
        else if (ZEffectManager.Instance.GetEffectContext(uid_)?.CurveInfo is { } curve)
            (curve.EndPos, curve.Scale) = (end, Vector3.Distance(end, curve.StartPos) / curveLen_);
    }

    protected override void OnStop()
    {
        if (uid_ > 0)
            ShowEffects.Remove(ref uid_);
        startTrans_.Unbind();
        endTrans_.Unbind();
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        (startPos_, uid_, curveLen_) = (null, 0, 0);
    }

    void addEffect(string? addr, Vector3 start)
    {
        // Rejects a missing curve and one whose ends nearly meet, because curveLen_ divides the
        // distance later.
        if (!ZCurveMgr.Instance.TryGetCurvePos(Data.Share.curvePath, out var curve) || (curveLen_ = curve.EvaluateDelta(0, curve.Length).Length) < Shortest)
        {
            // A curve that was found but is too short must still go back.
            if (curve is not null)
                ZCurveMgr.Instance.ReturnCurvePos(ref curve);
            ZDebug.LogError("牵引轨道没有配置曲线！！！ showId:{0} CategoryId:{1}", ShowId, CategoryId);
            // Asked once, not in every frame.
            uid_ = -1;
            return;
        }
        var context = EffectContext.Rent(addr, EEffectType.Normal, InfoType);
        (uid_, context.DestroyTime, context.FromUuid, context.Position, context.PosModel) = (context.Uid, ClipDurationTime, ShowContext.AttackerUuid, start, EffectContext.EPosModel.Curve);
        var way = context.CurveInfo!;
        (way.Curve, way.StartPos, way.EndPos) = (curve, start, endTrans_.Position);
        way.Scale = Vector3.Distance(way.EndPos, start) / curveLen_;
        ZEffectManager.Instance.AddEffect(Host!, context);
    }
}
