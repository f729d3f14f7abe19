/*
 * Keeps two sets for each quest, monster ids and monster tags, and answers IsTarget from those of
 * the tracked quest alone. Marks may be added before or after their quest is tracked, since
 * OnTrackedQuestChanged only stores a number. Leaving the scene empties the sets but keeps that
 * number.
 */
using DAraz;

namespace Orvex.ZGame;

/// <summary>Knows the monsters that each quest asks the player to defeat.</summary>
public sealed class QuestMonsterHudMarkComp : QuestBaseComp
{
    readonly Dictionary<int, HashSet<int>> questToMonsterIds_ = [], questToMonsterTags_ = [];

    public int CurrentTrackedQuestId { get; private set; } = -1;

    public void AddTargetMonstersByIds(int questId, List<int>? monsterIds) => Add(questToMonsterIds_, questId, monsterIds, "AddHudMarkByMonsterIds: monsterIds");

    public void AddTargetMonstersByTags(int questId, List<int>? bdTags) => Add(questToMonsterTags_, questId, bdTags, "AddHudMarkByMonsterBdTags: bdTags");

    /// <summary>
    /// Drops the quest's whole set of ids; its tags stay until RemoveTargetTagsByQuestId.
    /// </summary>
    public void RemoveTargetByQuestId(int questId) => questToMonsterIds_.Remove(questId);

    public void RemoveTargetTagsByQuestId(int questId) => questToMonsterTags_.Remove(questId);

    /// <summary>Whether the quest that the player follows asks for such a monster.</summary>
    public bool IsTarget(int monsterId, int tag) =>
        questToMonsterIds_.GetValueOrDefault(CurrentTrackedQuestId)?.Contains(monsterId) == true
        || questToMonsterTags_.GetValueOrDefault(CurrentTrackedQuestId)?.Contains(tag) == true;

    public override void ClearDataByQuestId(int questId)
    {
        RemoveTargetByQuestId(questId);
        RemoveTargetTagsByQuestId(questId);
    }

    public override void OnTrackedQuestChanged(int questId) => CurrentTrackedQuestId = questId;

    public override void UnInit() => OnLeaveScene();

    public override void OnLeaveScene()
    {
        questToMonsterIds_.Clear();
        questToMonsterTags_.Clear();
    }

    static void Add(Dictionary<int, HashSet<int>> marks, int questId, List<int>? values, string what)
    {
        // A null or empty list is logged and leaves no entry behind.
        if (values is not { Count: > 0 })
        {
            ZDebug.LogError($"[Quest] {what} is null or empty for questId {questId}");
            return;
        }
        if (!marks.TryGetValue(questId, out var set))
            marks.Add(questId, set = []);
        // Values join those of earlier calls. A repeated one is logged and kept once: [3, 3] gives
        // the set {3} and one message.
        foreach (var value in values)
            if (!set.Add(value))
                ZDebug.LogError($"[Quest] {value} 已经被添加到列表中了");
    }
}
