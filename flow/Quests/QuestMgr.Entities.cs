/*
 * Remembers which quest wants which client entity, and has entities created and removed
 * accordingly. Adding notes the uuid under the quest and then triggers the creation; the removals
 * for a single quest go through RemoveWhere, which removes the entity only when no other quest
 * still wants it. ClearFinishedQuests and ForgetLayer tidy up when the visual layer changes.
 */
using Zproto;

namespace Orvex.ZGame;

// Entities that only exist while a quest wants them. Several quests may want the same one.
partial class QuestMgr
{
    /// <summary>By quest, the uuids of the configuration.</summary>
    readonly Dictionary<int, HashSet<long>> stepCreatedEntDict_ = [];

    public void AddVisibleQuestEntGroup(int questId, int entType, int groupId)
    {
        if (!SceneConfigMgr.Instance.TryGetEntityTableBySceneId(SceneMgr.Instance.SceneId, out var rows))
            return;
        foreach (var row in rows.Values)
            if (IsOfGroup(row, entType, groupId))
                AddVisibleQuestEnt(questId, entType, row.EntId);
    }

    public void AddVisibleQuestEnt(int questId, int entType, int entId)
    {
        var uuid = ZEntityMgr.GetLevelEntityLevelUuId(entType, entId);
        // Noted even if another quest wants the same entity, since RemoveWhere counts on every
        // wish being recorded.
        SetOf(stepCreatedEntDict_, questId).Add(uuid);
        ZClientEntityMgr.Instance.CreateClientEntityByTrigger(uuid);
    }

    public void RemoveVisibleQuestEntGroup(int questId, int entType, int groupId) =>
        RemoveWhere(questId, uuid => SceneConfigMgr.Instance.TryGetEntityRowByUuid(uuid, out var row, EEntitySourceType.EntitySourceServer, false) && IsOfGroup(row, entType, groupId));

    public void RemoveVisibleQuestEnt(int questId, int entType, int entId)
    {
        var removed = ZEntityMgr.GetLevelEntityLevelUuId(entType, entId);
        RemoveWhere(questId, uuid => uuid == removed);
    }

    /// <summary>Whatever quest wants it.</summary>
    public void RemoveVisibleQuestEntByUuid(long uuid)
    {
        var isKnown = false;
        // The |= evaluates its right side each time, so the uuid leaves the sets of all quests and
        // not just the first.
        foreach (var uuids in stepCreatedEntDict_.Values)
            isKnown |= uuids.Remove(uuid);
        if (isKnown)
            ZClientEntityMgr.Instance.RemoveClientEntityByTrigger(uuid);
    }

    public void RemoveQuestEntDataByQuestId(int questId)
    {
        RemoveWhere(questId, static _ => true);
        // RemoveWhere leaves an empty set behind; the key goes here.
        stepCreatedEntDict_.Remove(questId);
    }

    void RemoveWhere(int questId, Predicate<long> isRemoved)
    {
        if (!stepCreatedEntDict_.TryGetValue(questId, out var uuids))
            return;
        // Copied first, because the loop takes entries out of the set that the query reads.
        foreach (var uuid in uuids.Where(uuid => isRemoved(uuid)).ToArray())
        {
            // Must come before the question to the others, for Values includes this quest's own
            // set and would still find the uuid there. Example: quests 5 and 7 want the same
            // entity; removing it for 5 leaves it standing, removing it for 7 takes it away.
            uuids.Remove(uuid);
            if (stepCreatedEntDict_.Values.All(others => !others.Contains(uuid)))
                ZClientEntityMgr.Instance.RemoveClientEntityByTrigger(uuid);
        }
    }

    /// <summary>
    /// Entities whose refresh mode is not ETrigger are passed over, even when type and group fit.
    /// </summary>
    static bool IsOfGroup(IEntityConfig row, int entType, int groupId) =>
        (int)row.EntType == entType && row.GroupId == groupId && row.RefreshMode == ERefreshMode.ETrigger;

    /// <summary>
    /// Looks only at quests with an entry for entities, but then drops all that belongs to them,
    /// paths and zones included. The keys are copied because that takes entries out of the
    /// dictionary.
    /// </summary>
    void ClearFinishedQuests()
    {
        foreach (var questId in stepCreatedEntDict_.Keys.Where(IsOver).ToArray())
            RemoveQuestDataByQuestId(questId);
    }

    /// <summary>A quest that the server knows nothing of is not over.</summary>
    static bool IsOver(int questId) =>
        ZEntityMgr.Instance.PlayerEntity?.PureComponents.Get<CharDataComponent>().Data?.QuestList is not { } quests
        || !quests.QuestMap.ContainsKey((uint)questId) && quests.FinishQuest.TryGetValue((uint)questId, out var isFinished) && isFinished;

    /// <summary>The entities of a layer that was left go by themselves.</summary>
    void ForgetLayer(int visualLayer)
    {
        foreach (var (questId, uuids) in stepCreatedEntDict_)
        {
            // Only the notes are dropped, without asking for removal. A uuid whose row is not
            // found stays.
            uuids.RemoveWhere(uuid => SceneConfigMgr.Instance.TryGetEntityRowByUuid(uuid, out var row, EEntitySourceType.EntitySourceServer, false) && row.VisualLayer == visualLayer);
            if (uuids.Count == 0)
                stepCreatedEntDict_.Remove(questId);
        }
    }
}
