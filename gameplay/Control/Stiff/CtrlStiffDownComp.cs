/*
 * Knocks the player down and pushes him along for motion_.Time. Then he gets up along the curve at
 * once, without lying in StiffEnd; only the dead go there and remain. After a move its speed goes
 * back into motion_, and the next push starts from that.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Is knocked down.</summary>
public sealed class CtrlStiffDownComp : CtrlStiffBaseComp
{
    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        FindStandUpCurve();
        FaceBlow();
    }

    public override void UnInit(EActorState toState)
    {
        standUpCurve_ = null;
        base.UnInit(toState);
    }

    protected override void DoStiffing(float deltaTime)
    {
        if (!isStiffingFinished_ && stiffDuration_ <= motion_.Time)
        {
            motion_.Push(MoveContext);
            return;
        }
        MoveContext.Reset();
        if (isStiffingFinished_)
            return;
        isStiffingFinished_ = true;
        switchStiffStage(IsDead ? EStiffStage.StiffEnd : EStiffStage.StiffStandup);
    }

    /// <summary>The dead stay down.</summary>
    protected override void DoStiffEnd(float deltaTime) { }

    protected override void DoStandUp(float deltaTime) => standUpMoveByCurve(deltaTime);

    protected override void OnMoveComplete()
    {
        // A negative speed becomes 0, so that he isn't pushed back the way he came: -1.5 gives 0,
        // 3 stays 3.
        if (StiffStage == EStiffStage.Stiffing)
            motion_.HorSpeed = MathF.Max(Host.GetAttr<float>(EAttrLocalType.EContextMoveHorizontalSpeed), 0);
    }
}
