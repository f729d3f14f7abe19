/*
 * Draws the player to a point above the target while motion_.Time lasts and the target exists;
 * otherwise he drops straight down. OnMoveComplete notices the landing, and the next DoStiffing
 * begins StiffEnd. Lying and getting up are left to the base.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Is drawn towards somebody, and drops in the end.</summary>
public sealed class CtrlStiffFlowComp : CtrlStiffBaseComp
{
    internal const float DropSpeed = 10;

    bool isDropping_;

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        CharCtrl.IsInWalkMode = false;
        isDropping_ = false;
    }

    public override void UnInit(EActorState toState)
    {
        CharCtrl.IsInWalkMode = true;
        base.UnInit(toState);
    }

    protected override void DoStiffing(float deltaTime)
    {
        if (isStiffingFinished_)
        {
            MoveContext.Reset();
            switchStiffStage(EStiffStage.StiffEnd);
            return;
        }
        if (stiffDuration_ <= motion_.Time && ZEntityMgr.Instance.GetEntity(motion_.Target) is { } target)
            MoveContext.SetStiffMove(target.GetLocalAttrVirtualPos() + Vector3.Up * motion_.FlowOffset, motion_.FlowRadius, motion_.FlowSpeed, 0, true);
        else
        {
            MoveContext.SetSpeedMove(DropSpeed, Vector3.Down, 0, true);
            isDropping_ = true;
        }
        MoveContext.SetPredict(true, true, deltaTime);
    }

    /// <summary>
    /// Only a drop can end on the ground, since he may also touch it while he is drawn along. Once
    /// set, it stays until UnInit.
    /// </summary>
    protected override void OnMoveComplete() => isStiffingFinished_ |= isDropping_ && CharCtrl.IsGrounded;
}
