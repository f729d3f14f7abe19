/*
 * Keeps the path effects that each quest shows and, for each zone, who follows the player for
 * which quest. Several quests may share a path, so it is stopped only when no quest names it any
 * longer. Zone data are rented on first use and stay, even without followers, until
 * ClearAllQuestData returns them.
 */
using Orvex.ZEffect;

namespace Orvex.ZGame;

// Shining paths that quests have drawn, and zones in which somebody follows the player.
partial class QuestMgr
{
    readonly Dictionary<int, HashSet<string>> stepPlayedEffectDict_ = [];

    /// <summary>By the numbers of the zones.</summary>
    readonly Dictionary<int, QuestZoneData> zoneDataDict_ = [];

    /// <summary>Only remembers the path; whoever draws it calls this.</summary>
    public void SetPathEffect(int questId, string? effectName)
    {
        if (!string.IsNullOrEmpty(effectName))
            SetOf(stepPlayedEffectDict_, questId).Add(effectName);
    }

    /// <returns>whether no quest shows the path any more</returns>
    public bool RemovePathEffect(int questId, string? effectName)
    {
        // The quest's key goes with its last path, so no empty sets remain.
        if (!string.IsNullOrEmpty(effectName) && stepPlayedEffectDict_.TryGetValue(questId, out var names) && names.Remove(effectName) && names.Count == 0)
            stepPlayedEffectDict_.Remove(questId);
        // Stops nothing itself; the caller acts on the answer. It is also true for a path that no
        // quest ever had.
        return !IsShown(effectName);
    }

    public void StopPathEffectByQuestId(int questId)
    {
        // The quest is taken out first, so that IsShown sees only the others: a path that quests 5
        // and 7 share goes on when 5 ends.
        if (stepPlayedEffectDict_.Remove(questId, out var names))
            foreach (var name in names)
                if (!IsShown(name))
                    ZPathEffectMgr.Instance.StopEffect(name);
    }

    bool IsShown(string? effectName) => stepPlayedEffectDict_.Values.Any(names => names.Contains(effectName!));

    public void SetQuestZoneData(int questId, int zoneUid, int npcUid)
    {
        if (!zoneDataDict_.TryGetValue(zoneUid, out var zone))
            zoneDataDict_.Add(zoneUid, zone = QuestZoneData.Rent());
        // One follower for each quest in a zone; a later call replaces him.
        zone.QuestFollowNpcDict[questId] = npcUid;
        ZWorld.Instance.FireWorldEvent(EEventLocalType.QuestZoneDataChanged);
    }

    public void RemoveQuestZoneData(int questId)
    {
        // A quest may have followers in several zones, so all of them are searched.
        foreach (var zone in zoneDataDict_.Values)
            zone.QuestFollowNpcDict.Remove(questId);
        ZWorld.Instance.FireWorldEvent(EEventLocalType.QuestZoneDataChanged);
    }

    public QuestZoneData? GetQuestZoneDataByZoneUid(int zoneUid) => zoneDataDict_.GetValueOrDefault(zoneUid);
}
