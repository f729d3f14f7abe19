/*
 * Holds what a quest step shows or hides and applies it id by id. A subclass rents an instance,
 * calls Fill before anything else and supplies Change, which Execute calls for each id, but only
 * in the target scene. The list of ids is pooled as well and goes back in OnRecycle.
 */
using DAraz.Pool;
using DAraz.Pool.Collections;
using Orvex;
using Orvex.ZGame;
using Zproto;

namespace Weftwright.Logic;

/// <summary>Entities or groups of them that a step of a quest shows or hides, in one scene.</summary>
public abstract class QuestEntCommand : IFlowActionCommand, IObjPooled
{
    public int StepId { get; private set; }
    public EEntityType EEntityType { get; private set; }
    public int TargetSceneId { get; private set; }
    public bool IsGroup { get; private set; }
    public ZList<int>? IdList => idList_;

    ZList<int>? idList_;

    protected void Fill(int stepId, EEntityType eEntityType, int targetSceneId, bool isGroup, IEnumerable<int> ids)
    {
        (StepId, EEntityType, TargetSceneId, IsGroup) = (stepId, eEntityType, targetSceneId, isGroup);
        // The ids are copied, so the caller may change its own collection afterwards.
        idList_ = ZList<int>.Rent(8);
        foreach (var id in ids)
            idList_.Add(id);
    }

    public void Execute()
    {
        if (TargetSceneId != SceneMgr.Instance.SceneId)
            return;
        var questId = QuestMgr.StepIdToQuestId(StepId);
        foreach (var id in idList_!)
            Change(questId, id);
    }

    protected abstract void Change(int questId, int id);

    /// <summary>
    /// Order counts: ids 1, 2 do not match 2, 1. Both commands must still hold their lists, so
    /// neither may have been recycled.
    /// </summary>
    internal bool HasSameTargets(QuestEntCommand other) =>
        (TargetSceneId, IsGroup, EEntityType) == (other.TargetSceneId, other.IsGroup, other.EEntityType) && idList_!.SequenceEqual(other.idList_!);

    public void OnRent() { }

    public void OnRecycle()
    {
        (StepId, EEntityType, TargetSceneId, IsGroup) = (0, 0, 0, false);
        ZList<int>.Return(ref idList_);
    }

    public abstract void Recycle();
}
