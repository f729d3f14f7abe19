using Orvex.ZGame;

namespace Weftwright.Logic;

/// <summary>Lets somebody turn to the player until the talk ends.</summary>
public partial class EPFlowActionNPCFacingPlayer
{
    public override void OnEnter()
    {
        base.OnEnter();
        if (npcFacingPlayerRes is { } who)
            ZNpcBehaviourMgr.Instance.NpcTalkRotateToPlayer(who.uid, who.isFacingPlayer);
        SetToFinish();
    }
}
