/*
 * Moves an entity along a named curve. Rent prepares the base, borrows the curve and works out the
 * ratio that stretches it towards the target; each OnUpdate then hands the curve to the move
 * context while the frame lies in the time window. OnRecycle returns the borrowed curve.
 */
using DAraz;
using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>Along a curve, stretched as far as the target is away.</summary>
public sealed class StageMotionCurve : StageMotionBase
{
    StageEventCurveMotion data_ = null!;
    ZCurvePos? curve_;
    float ratio_;

    protected override StageEventDataMotion Data => data_;

    public static StageMotionCurve Rent(ZEntity entity, StageEventCurveMotion data, double startTime)
    {
        var motion = ZObjectPool<StageMotionCurve>.Shared.Rent();
        motion.Init(entity);
        // Comes before Begin, which reads Data.
        motion.data_ = data;
        motion.Begin(startTime);
        // Without the curve the motion still lives and turns with the body, but OnUpdate moves
        // nothing.
        if (!ZCurveMgr.Instance.TryGetCurvePos(data.CurveName, out motion.curve_, true))
            ZDebug.LogError("[StageMotionCurve]Cannot find curveName={0}", data.CurveName);
        else
            ZBattleUtils.CalculateMotionCurveRatio(entity, data, out motion.ratio_);
        return motion;
    }

    public override void OnUpdate(float deltaTime)
    {
        Follow();
        if (curve_ == null)
            return;
        if (StepWithin(deltaTime, data_.StartTime, data_.EndTime, data_.IsLoop) == 0)
        {
            Context.Reset();
            return;
        }
        // At a rate of 2, a StartTime of 0.6 begins 0.3 seconds into the stage and a Scale of 1
        // becomes 2. The ratio stretches only X and Z, so the height of the curve stays as
        // written.
        Context.SetCurveMove(data_.CurveName, StartTime + data_.StartTime / TimeRate, data_.Scale * TimeRate,
            new Vector3(data_.MultiplierX * ratio_, data_.MultiplierY, data_.MultiplierZ * ratio_), Options, false, MotionRot * Vector3.Forward, true, true, data_.IsMoveTowards);
        TellOfChange();
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        if (curve_ != null)
            ZCurveMgr.Instance.ReturnCurvePos(ref curve_);
        (data_, ratio_) = (null!, 0);
    }

    public override void Recycle() => ZObjectPool<StageMotionCurve>.Shared.Recycle(this);
}
