/*
 * Turns the NPC's uid into a level entity id, has the quest manager set the animation on it, and
 * finishes in the same call.
 */
using Orvex.ZGame;
using Zproto;

namespace Weftwright.Logic;

/// <summary>Moves somebody whom the client has made.</summary>
public partial class EPFlowActionNpcAnimation
{
    public override void OnEnter()
    {
        base.OnEnter();
        if (res != null)
            QuestMgr.Instance.SetModelAnimation(ZEntityMgr.GetLevelEntityLevelUuId(EEntityType.EntNpc, res.npcUid), res.action);
        SetToFinish();
    }
}
