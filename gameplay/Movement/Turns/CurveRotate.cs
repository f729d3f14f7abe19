/*
 * Turns an entity by the yaw that a named curve gains between this frame's start and its end. Both
 * poses run through TryGetCurve, which keeps one borrowed curve, and TimeOf, which turns the time
 * since the start into curve time. Without a curve a call ends early: nothing turns and no result
 * is published.
 */
using DAraz.Pool;
using Orvex.Util;

namespace Orvex.ZGame;

/// <summary>As an authored curve turns.</summary>
public sealed class CurveRotate : RotateModeBase
{
    ZCurveRot? curve_;

    public override void OnRotate(float deltaTime)
    {
        var ctx = ModuleComp.MoveContext!;
        if (!TryGetCurve(ctx, out var curve))
            return;
        // With a factor of 2, 0.5 s after the start and a deltaTime of 0.25, time is 1 and step
        // 0.5, so a curve of length 1.5 or less is reported as ended.
        var time = TimeOf(ctx);
        var step = ctx.rotateCurveTimeFactor * deltaTime;
        var turned = Host.GetLocalAttrVirtualRot() * Yaw(curve.EvaluateDelta(time, step, false) * ctx.rotateCurveRatio);
        MoveComp.SimpleRot(turned);
        updateRotateResult(curve.Length <= time + step);
        if (ctx.isNeedPredictRotate && Host.IsPlayer)
            MoveComp.PlayerPredictNextRot(turned * Yaw(curve.EvaluateDelta(time + step, ctx.predictTime * ctx.rotateCurveTimeFactor, false) * ctx.rotateCurveRatio));
    }

    public override void OnRotateGO(float deltaTime)
    {
        var ctx = ModuleComp.MoveGOContext!;
        if (!TryGetCurve(ctx, out var curve))
            return;
        var time = TimeOf(ctx);
        var step = ctx.rotateCurveTimeFactor * deltaTime;
        MoveComp.RotGo(Yaw(MathF.Abs(curve.EvaluateDelta(time, step, false)) * ctx.rotateCurveRatio), ctx.moveOption);
        updateRotateGOResult(curve.Length <= time + step);
        if (ctx.isNeedPredictRotate)
            MoveComp.SimulateNextRot(Host.GetLocalAttrVirtualRot() * Yaw(curve.EvaluateDelta(time + step, step, false) * ctx.rotateCurveRatio));
    }

    public override void OnRecycle()
    {
        // The borrowed curve goes back to its manager before this object returns to the pool.
        ZCurveMgr.Instance.ReturnCurveRot(ref curve_);
        curve_ = null;
        base.OnRecycle();
    }

    public override void Recycle() => ZObjectPool<CurveRotate>.Shared.Recycle(this);

    static float TimeOf(MoveContext ctx) => ctx.rotateCurveTimeFactor * (float)(ZTimeUtils.FrameTime - ctx.rotateCurveStartTime);

    static Quaternion Yaw(float degrees) => Quaternion.AngleAxis(degrees, Vector3.Up);

    bool TryGetCurve(MoveContext ctx, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out ZCurveRot? curve)
    {
        // A curve that failed to load leaves null here, so a later call tries again. On a new name
        // the old curve is returned first, as TryGetCurveRot overwrites the field.
        if (curve_?.Addr != ctx.rotateCurveName)
        {
            ZCurveMgr.Instance.ReturnCurveRot(ref curve_);
            ZCurveMgr.Instance.TryGetCurveRot(ctx.rotateCurveName, out curve_);
        }
        curve = curve_;
        return curve != null;
    }
}
