/*
 * Moves a host along a named position curve, the logical body in OnMove and what is drawn in
 * OnMoveGO. Both take the time on the curve from the clock and the start time in their context,
 * and advance by the piece that belongs to this frame. The curve is borrowed from ZCurveMgr, kept
 * between frames, and given back when the name changes or the object is recycled.
 */
using DAraz.Pool;
using Orvex.Util;
using Orvex.Utility;

namespace Orvex.ZGame;

/// <summary>Along an authored curve. Only the time decides how far: a frame left out is made up for.</summary>
public sealed class CurveMove : MoveModeBase
{
    /// <summary>
    /// Shared by OnMove and OnMoveGO, and handed to ReturnCurvePos before another curve takes its
    /// place.
    /// </summary>
    ZCurvePos? curve_;

    public override void OnMove(float deltaTime)
    {
        var ctx = ModuleComp.MoveContext!;
        if (!TryGetCurve(ctx, out var curve))
            return;
        var time = TimeOf(ctx);
        // In curve time, not in seconds: with a factor of 2, a frame of 0.02 seconds is a step of
        // 0.04.
        var step = ctx.curveTimeFactor * deltaTime;
        var result = default(EMoveResult);
        if (HasCapsule)
        {
            var motion = curve.EvaluateDelta(time, step);
            if (ctx.isScaleWithBody)
                motion *= MoveComp.BodyScale;
            result = MoveComp.PlayerMove(Laid(ctx, motion), deltaTime, ctx.moveOption);
            if (ctx.isAutoRot && !ZMathExtension.V3IsZero(motion))
                MoveComp.SimpleRot(ZMathExtension.LookRotation(motion));
        }
        else if (IsBullet)
            result = MoveComp.PlayerBulletMove(LaidForBullet(ctx, curve.EvaluateDelta(time, step)), ctx.moveOption);
        // Counted from the end of this step, and held at zero once the curve is over.
        Host.SetAttr(EAttrLocalType.EContextMoveCurveRemainTime, MathF.Max(curve.Length - (time + step), 0));
        Publish(result);
        // Begins where this step ends; predictTime is in seconds and needs the factor just as the
        // step does.
        if (ctx.isNeedPredictMove && Host.IsPlayer)
            MoveComp.PlayerPredictNextMove(Laid(ctx, curve.EvaluateDelta(time + step, ctx.curveTimeFactor * ctx.predictTime)), ctx.predictTime, 0);
    }

    public override void OnMoveGO(float deltaTime)
    {
        var ctx = ModuleComp.MoveGOContext!;
        if (!TryGetCurve(ctx, out var curve))
        {
            // Without a curve the drawn body still gets its move for this frame, one of no length.
            MoveComp.MoveGo(Vector3.Zero, 0);
            return;
        }
        var time = TimeOf(ctx);
        var step = ctx.curveTimeFactor * deltaTime;
        MoveComp.MoveGoByCurve(curve, ctx.curveRatio, time, step, Quaternion.Identity, ctx.moveOption, ctx.isScaleWithBody);
        if (ctx.isAutoRot)
            MoveComp.RotGo(0, 0, 0);
        if (ctx.isNeedPredictMove)
        {
            var rotation = ZMathExtension.LookRotation(ctx.direction, Host.GetLocalAttrVirtualRot());
            // Foresees one more step of the same length. Here the height is turned with the
            // direction too, unlike in Laid.
            MoveComp.SimulateNextMove(rotation * Vector3.Scale(curve.EvaluateDelta(time + step, step), ctx.curveRatio), ctx.moveOption, false);
        }
    }

    public override void OnRecycle()
    {
        ZCurveMgr.Instance.ReturnCurvePos(ref curve_);
        curve_ = null;
        base.OnRecycle();
    }

    public override void Recycle() => ZObjectPool<CurveMove>.Shared.Recycle(this);

    /// <summary>
    /// The start is subtracted before the cast to float, so that a large clock value costs less
    /// precision.
    /// </summary>
    static float TimeOf(MoveContext ctx) => ctx.curveTimeFactor * (float)(ZTimeUtils.FrameTime - ctx.curveStartTime);

    /// <summary>Turns a way on the curve into the direction of the move; its height is not turned.</summary>
    static Vector3 Laid(MoveContext ctx, Vector3 motion)
    {
        // Only the length counts: a way of (3, 0, 4) becomes 5 along the direction, and curveRatio
        // is not applied.
        if (ctx.isCurveLengthOnly)
            return ctx.direction * motion.Length;
        motion = Vector3.Scale(motion, ctx.curveRatio);
        var level = ZMathExtension.LookRotation(ctx.direction) * new Vector3(motion.X, 0, motion.Z);
        return new(level.X, motion.Y, level.Z);
    }

    /// <summary>Bullets fly curves as seen from where they head.</summary>
    Vector3 LaidForBullet(MoveContext ctx, Vector3 motion) =>
        Host.GetLocalAttrVirtualRot() * (ZMathExtension.LookRotation(ctx.direction) * Vector3.Scale(motion, ctx.curveRatio));

    /// <summary>
    /// A curve already loaded under this name is used again; otherwise the old one goes back before
    /// the new one is fetched.
    /// </summary>
    bool TryGetCurve(MoveContext ctx, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out ZCurvePos? curve)
    {
        if (curve_?.Addr != ctx.curveName)
        {
            ZCurveMgr.Instance.ReturnCurvePos(ref curve_);
            ZCurveMgr.Instance.TryGetCurvePos(ctx.curveName, out curve_);
        }
        curve = curve_;
        return curve != null;
    }
}
