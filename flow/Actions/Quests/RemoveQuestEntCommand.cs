/*
 * Takes quest entities, or groups of them, off the visible ones when the base class walks the ids.
 * Rent has to fill in everything, as the pool may hand out a used instance.
 */
using DAraz.Pool;
using Orvex.ZGame;
using Zproto;

namespace Weftwright.Logic;

public sealed class RemoveQuestEntCommand : QuestEntCommand
{
    static readonly ZObjectPool<RemoveQuestEntCommand> pool_ = new(() => new RemoveQuestEntCommand(), 0, 0);

    public static RemoveQuestEntCommand Rent(int stepId, EEntityType eEntityType, int targetSceneId, bool isGroup, IEnumerable<int> ids)
    {
        var command = pool_.Rent();
        command.Fill(stepId, eEntityType, targetSceneId, isGroup, ids);
        return command;
    }

    protected override void Change(int questId, int id)
    {
        // The same id means a group or a single entity, depending on the flag given to Rent.
        if (IsGroup)
            QuestMgr.Instance.RemoveVisibleQuestEntGroup(questId, (int)EEntityType, id);
        else
            QuestMgr.Instance.RemoveVisibleQuestEnt(questId, (int)EEntityType, id);
    }

    public override void Recycle() => pool_.Recycle(this);
}
