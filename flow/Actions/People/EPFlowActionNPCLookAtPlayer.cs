using Orvex.ZGame;

namespace Weftwright.Logic;

/// <summary>Lets somebody look at the player until the talk ends.</summary>
public partial class EPFlowActionNPCLookAtPlayer
{
    public override void OnEnter()
    {
        base.OnEnter();
        if (npcLookAtPlayerRes is { } who)
            ZNpcBehaviourMgr.Instance.NpcTalkLookAtPlayer(who.uid, who.isLookAtPlayer);
        SetToFinish();
    }
}
