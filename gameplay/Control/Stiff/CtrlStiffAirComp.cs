/*
 * Flies the player through the air after a blow. DoStiffing moves the host by motion_ in each
 * frame, and OnMoveComplete lets motion_ take its speeds from the host again. Landing only sets
 * isStiffingFinished_ there; the next DoStiffing changes the stage, to getting up along the curve
 * or, for the dead, to StiffEnd.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Is thrown into the air.</summary>
public sealed class CtrlStiffAirComp : CtrlStiffBaseComp
{
    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        CharCtrl.IsInWalkMode = false;
        FindStandUpCurve();
        FaceBlow();
    }

    public override void UnInit(EActorState toState)
    {
        CharCtrl.IsInWalkMode = true;
        standUpCurve_ = null;
        base.UnInit(toState);
    }

    protected override void DoStiffing(float deltaTime)
    {
        if (isStiffingFinished_)
        {
            MoveContext.Reset();
            switchStiffStage(IsDead ? EStiffStage.StiffEnd : EStiffStage.StiffStandup);
            return;
        }
        SetRecovery(motion_.Fly(Host, MoveContext) && !IsDead);
        // Predicts no further than until the speed reaches its minimum: from 2.2 down to 2 at 20 a
        // second leaves 0.01 s, even in a longer frame.
        var ahead = motion_.HorAccSpeed == 0 ? 0 : MathF.Min(MathF.Abs((motion_.HorSpeed - motion_.HorSpeedMinimum) / motion_.HorAccSpeed), deltaTime);
        MoveContext.SetPredict(true, true, ahead);
    }

    /// <summary>The dead stay down.</summary>
    protected override void DoStiffEnd(float deltaTime) { }

    protected override void DoStandUp(float deltaTime) => standUpMoveByCurve(deltaTime);

    protected override void OnMoveComplete()
    {
        if (StiffStage != EStiffStage.Stiffing)
            return;
        motion_.TakeSpeeds(Host);
        // Ground counts only in the fall, as he may still touch it while he rises.
        if (Host.GetAttr<int>(EAttrLocalType.EAttrStiffAirStage) == (int)EStiffAirStage.EFall && (CharCtrl.IsGrounded || Host.GetAttr<bool>(EAttrLocalType.EIsInWater)))
            isStiffingFinished_ = true;
    }
}
