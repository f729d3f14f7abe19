/*
 * Sends an event to one NPC through the quest manager, addressed by the level entity id made from
 * its uid.
 */
using Orvex.ZGame;
using Zproto;

namespace Weftwright.Logic;

public partial class EPFlowActionSendClientAIEvent
{
    public override void OnEnter()
    {
        base.OnEnter();
        if (res != null)
            QuestMgr.Instance.SendEventToNpc(ZEntityMgr.GetLevelEntityLevelUuId(EEntityType.EntNpc, res.npcUid), res.eventId);
        SetToFinish();
    }
}
