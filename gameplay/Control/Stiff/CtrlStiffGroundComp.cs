/*
 * Pushes the player over the ground for motion_.Time. A living one is then finished at once after
 * BehitStiff; otherwise StiffEnd follows, where the base lets the living get up after DownTime.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Staggers back over the ground; after a heavier blow the player goes down.</summary>
public sealed class CtrlStiffGroundComp : CtrlStiffBaseComp
{
    protected override void DoStiffing(float deltaTime)
    {
        if (isStiffingFinished_)
        {
            MoveContext.Reset();
            return;
        }
        if (stiffDuration_ <= motion_.Time)
        {
            motion_.Push(MoveContext).SetPredict(true, true, deltaTime);
            return;
        }
        MoveContext.Reset();
        isStiffingFinished_ = true;
        if (StiffType != EBehitType.BehitStiff || IsDead)
            switchStiffStage(EStiffStage.StiffEnd);
        else
            Finish();
    }

    protected override void DoStiffEnd(float deltaTime)
    {
        base.DoStiffEnd(deltaTime);
        // While he lies, a skill may get him up; DoStandUp takes that back.
        SetRecovery(!IsDead);
    }

    /// <summary>
    /// Goes on with the speed of the move, unless its sign has turned: 4 and then -0.5 gives 0.
    /// </summary>
    protected override void OnMoveComplete()
    {
        var speed = Host.GetAttr<float>(EAttrLocalType.EContextMoveHorizontalSpeed);
        // Nobody slides back.
        motion_.HorSpeed = speed < 0 == motion_.HorSpeed < 0 ? speed : 0;
    }
}
