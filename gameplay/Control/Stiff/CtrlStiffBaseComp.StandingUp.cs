/*
 * Gets the player up along one of two curves, for the reactions that call standUpMoveByCurve in
 * StiffStandup. FindStandUpCurve has to come after the base's Init, which fills motion_. Without a
 * curve he doesn't move, but the times for cutting in and for the end still count.
 */
namespace Orvex.ZGame;

partial class CtrlStiffBaseComp
{
    protected ZCurvePos? standUpCurve_;

    protected void FindStandUpCurve() => standUpCurve_ = motion_.IsDirDown ? ZGameConfig.StiffStandUpQuickUCurve : ZGameConfig.StiffStandUpQuickDCurve;

    /// <summary>Rolls up along a curve. First a dodge may cut in, then any step.</summary>
    protected void standUpMoveByCurve(float deltaTime)
    {
        SetRecovery(false);
        if (stiffDuration_ >= standupTime_)
            Finish();
        var times = Global.StandUpQuickTimeData;
        var stage = EStiffInterruptStage.EUninterruptible;
        // The flags add up: with times of 0.3 and 0.6, only a dodge may cut in at 0.4 s, a step
        // too at 0.7 s.
        if (times.Length > 0 && stiffDuration_ >= times[0])
            stage |= EStiffInterruptStage.EStiffEndInterruptByRush;
        if (times.Length > 1 && stiffDuration_ >= times[1])
            stage |= EStiffInterruptStage.EStiffEndInterruptByMove;
        SetInterrupt(stage);
        if (standUpCurve_ == null)
        {
            MoveContext.Reset();
            return;
        }
        MoveContext.SetCurveMove(motion_.IsDirDown ? ZGameConfig.StiffStandUpQuickUCurveName : ZGameConfig.StiffStandUpQuickDCurveName, stiffStageStartTime_, 1, 1,
            EMoveOption.EStickGround, true, Host.GetLocalAttrVirtualRot() * Vector3.Back, true, true, false);
    }
}
