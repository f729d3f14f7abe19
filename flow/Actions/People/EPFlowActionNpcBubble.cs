using Orvex.ZGame;
using Zproto;

namespace Weftwright.Logic;

/// <summary>Gives somebody whom the client has made something to say.</summary>
public partial class EPFlowActionNpcBubble
{
    public override void OnEnter()
    {
        base.OnEnter();
        if (res != null)
            QuestMgr.Instance.SetModelBubble(ZEntityMgr.GetLevelEntityLevelUuId(EEntityType.EntNpc, res.npcUid), res.chatBubbleId, res.duration);
        SetToFinish();
    }
}
