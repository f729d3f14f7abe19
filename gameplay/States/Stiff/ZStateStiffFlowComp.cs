/*
 * Keeps an actor floating about a point above his attacker until motion_.Time is over or the
 * attacker is gone, then lets him drop until a vertical hit ends the stage.
 */
using Zproto;

namespace Orvex.ZGame;

public sealed class ZStateStiffFlowComp : ZStateStiffBaseComp
{
    /// <summary>The server may keep a monster in the air.</summary>
    bool IsMeantToFall => Host.EntType != EEntityType.EntMonster
        || ZPhysics.IsPointOnGround(Host.GetLocalAttrVirtualTargetPos() + Vector3.Up * Global.MoveStepOffset, 2 * Global.MoveStepOffset, out _, false);

    protected override void DoStiffing(float deltaTime)
    {
        if (FollowPlayer())
            return;
        // Whoever is no longer held falls with ECheckVerHit, as OnMoveComplete waits for such a
        // hit. A monster with no ground near its target position stays there instead.
        if (stiffDuration_ <= motion_.Time && ZEntityMgr.Instance.GetEntity(motion_.Target) is { } target)
            Context.SetStiffMove(target.GetLocalAttrVirtualPos() + Vector3.Up * motion_.FlowOffset, motion_.FlowRadius, motion_.FlowSpeed, 0, true);
        else if (IsMeantToFall)
            Context.SetSpeedMove(CtrlStiffFlowComp.DropSpeed, Vector3.Down, EMoveOption.ECheckVerHit, true);
        else
            Context.SetSimpleMove(Host.GetLocalAttrVirtualTargetPos(), 0, true);
    }

    protected override void OnMoveComplete()
    {
        // Even a living character goes to StiffEnd first, and gets up when DownTime is over.
        if (StiffStage == EStiffStage.Stiffing && ((EMoveResult)Host.GetAttr<int>(EAttrLocalType.EContextMoveGOResult)).HasFlag(EMoveResult.EVerHitHappened))
            switchStiffStage(EStiffStage.StiffEnd, false);
    }
}
