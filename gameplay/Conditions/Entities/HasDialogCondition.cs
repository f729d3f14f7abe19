using Halvor;
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Somebody who has something to say, because of a quest or by himself.</summary>
[RegisterService]
public sealed class HasDialogCondition() : ZCondition(EGlobalConditionType.GlobalConditionTypeHasDialog, 0)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid)
    {
        if (ZEntityMgr.Instance.GetEntity(uuid) is not { EntType: EEntityType.EntNpc } npc)
            return false;
        if (QuestMgr.Instance.GetNpcQuestTalkState(npc.BaseId) is not ENpcQuestTalkState.None and var state)
            return state == ENpcQuestTalkState.Have;
        if (!NpcTableBase.Rows.TryGetValue(npc.BaseId, out var row, false))
            return false;
        // One talk for always, or one for each state.
        if (row.DialogFlow.Length == 1 && row.DialogFlow[0].Length == 1)
            return row.DialogFlow[0][0] != 0;
        foreach (var talk in row.DialogFlow)
            if (talk.Length == 2 && talk[0] == npc.GetAttrObjState() && talk[1] != 0)
                return true;
        return false;
    }
}
