using Halvor;
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Has something to say: because of a task, or as it stands.</summary>
[RegisterService]
public sealed class HasDialogCondition() : ZCondition(EGlobalConditionType.GlobalConditionTypeHasDialog, 0)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid)
    {
        if (ZEntityMgr.Instance.GetEntity(uuid) is not { EntType: EEntityType.EntNpc } npc)
            return false;
        var id = npc.GetAttr<int>(EAttrType.AttrId);
        return QuestMgr.Instance.GetNpcQuestTalkState(id) switch
        {
            ENpcQuestTalkState.Have => true,
            ENpcQuestTalkState.ChangedNone => false,
            _ => NpcTableBase.GetTable(false)!.TryGetValue(id, out var row) && Talks(row.DialogFlow, npc.GetAttrObjState()),
        };
    }

    /// <param name="flows">one for all states, or rows of a state and its own</param>
    static bool Talks(Halvor.Table.Int32Table flows, int state)
    {
        if (flows.Length == 1 && flows[0].Length == 1)
            return flows[0][0] != 0;
        foreach (var flow in flows)
            if (flow.Length == 2 && flow[0] == state && flow[1] != 0)
                return true;
        return false;
    }
}
