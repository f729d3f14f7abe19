using Zproto;

namespace Orvex.ZGame;

public sealed class ZStateStiffFlowComp : ZStateStiffBaseComp
{
    protected override void DoStiffing(float deltaTime)
    {
        if (FollowPlayer())
            return;
        if (stiffDuration_ <= motion_.Time && ZEntityMgr.Instance.GetEntity(motion_.Target) is { } target)
            Context.SetStiffMove(target.GetLocalAttrVirtualPos() + Vector3.Up * motion_.FlowOffset, motion_.FlowRadius, motion_.FlowSpeed, 0, true);
        else
            Context.SetSpeedMove(CtrlStiffFlowComp.DropSpeed, Vector3.Down, EMoveOption.ECheckVerHit, true);
    }

    protected override void OnMoveComplete()
    {
        if (StiffStage == EStiffStage.Stiffing && ((EMoveResult)Host.GetAttr<int>(EAttrLocalType.EContextMoveGOResult)).HasFlag(EMoveResult.EVerHitHappened))
            switchStiffStage(EStiffStage.StiffEnd, false);
    }
}
