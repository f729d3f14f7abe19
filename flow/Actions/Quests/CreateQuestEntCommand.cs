/*
 * Makes entities, or groups of them, visible for a quest by way of a pooled command. Rent takes
 * one from the pool and fills in its targets, Change applies a single id, and Recycle gives the
 * command back.
 */
using DAraz.Pool;
using Orvex.ZGame;
using Zproto;

namespace Weftwright.Logic;

public sealed class CreateQuestEntCommand : QuestEntCommand, IFlowActionReversibleQuestCommand
{
    static readonly ZObjectPool<CreateQuestEntCommand> pool_ = new(() => new CreateQuestEntCommand(), 0, 0);

    public static CreateQuestEntCommand Rent(int stepId, EEntityType eEntityType, int targetSceneId, bool isGroup, IEnumerable<int> ids)
    {
        var command = pool_.Rent();
        command.Fill(stepId, eEntityType, targetSceneId, isGroup, ids);
        return command;
    }

    /// <summary>
    /// True only for a removal with the same targets; null and other kinds of command give false.
    /// </summary>
    public bool IsOpposite(IFlowActionCommand? other) => other is RemoveQuestEntCommand removal && HasSameTargets(removal);

    /// <summary>
    /// The id names a group when IsGroup is set, otherwise a single entity.
    /// </summary>
    protected override void Change(int questId, int id)
    {
        if (IsGroup)
            QuestMgr.Instance.AddVisibleQuestEntGroup(questId, (int)EEntityType, id);
        else
            QuestMgr.Instance.AddVisibleQuestEnt(questId, (int)EEntityType, id);
    }

    public override void Recycle() => pool_.Recycle(this);
}
