using VexorServer.Interactions;
using VexorServer.Quests;
using Zproto;

namespace VexorServer.World;

// Quests go on by what the server has seen itself. That a talk has ended is the client's word, which counts only beside the one who talks.
public sealed partial class Player
{
    const float TalkRange = 8;
    const int PlayLightAnimation = 12;

    /// <summary>Those of the scene in which the character is. Each client tells of them anew.</summary>
    readonly HashSet<int> zones = [];

    readonly HashSet<(uint Step, int EntId)> collected = [];

    QuestDataList Quests => Data.QuestList;

    internal void EndTalk(int flow)
    {
        foreach (var quest in QuestTables.Quests.Values)
            if (quest.Flow == flow && CanAccept(quest) && IsBeside(quest.Npc))
            {
                Begin(quest.Id, quest.FirstStep);
                return;
            }
        Count(ETargetType.TargetNpcFlow, goal => goal.Flow == flow && IsBeside(goal.Targets[0]));
    }

    internal void Defeat(int monster) => Count(ETargetType.TargetKillMonster, goal => goal.Targets.Contains(monster));

    /// <summary>What is to be seen on it stands beside.</summary>
    internal void TakePhoto() => Count(ETargetType.TargetEntityPhoto, goal => Scene.Hosts.Values.Any(host => host.EntId == goal.Targets[0] && host.Place.DistanceTo(Place) <= TalkRange));

    /// <summary>Things of a quest are there for its step alone, each once.</summary>
    partial void MayUse(PlacedHost host, ref bool may)
    {
        if (host.Type == EEntityType.EntCollection && QuestTables.IsCollected(host.TableId))
            may &= Quests.QuestMap.Values.Any(quest => !collected.Contains((quest.StepId, host.EntId)) && Goals(quest).Any(goal => IsMeant(goal, host.TableId)));
    }

    partial void OnUsed(PlacedHost host)
    {
        if (host.Type == EEntityType.EntCollection)
            Collect(host.EntId, host.TableId);
    }

    internal void Collect(int entId, int kind)
    {
        if (Quests.QuestMap.Values.Where(quest => Goals(quest).Any(goal => IsMeant(goal, kind))).All(quest => collected.Add((quest.StepId, entId))))
            Count(ETargetType.TargetCollection, goal => IsMeant(goal, kind));
    }

    /// <summary>The character has walked into a zone of its scene, or out of it.</summary>
    internal void OnZone(int zoneUid, bool isEnter)
    {
        if (!isEnter)
            zones.Remove(zoneUid);
        else if (zones.Add(zoneUid))
            Count(ETargetType.TargetEnterZone, goal => goal.Targets.Contains(zoneUid));
    }

    bool CanAccept(QuestRule quest) =>
        !Quests.QuestMap.ContainsKey((uint)quest.Id) && !Quests.FinishQuest.ContainsKey((uint)quest.Id) && quest.Before.All(before => Quests.FinishQuest.ContainsKey((uint)before));

    bool IsBeside(int npc) => IsInScene && Scene.Hosts.Values.Any(host => host.Type == EEntityType.EntNpc && host.TableId == npc && host.Place.DistanceTo(Place) <= TalkRange);

    static bool IsMeant(GoalRule goal, int kind) => goal.Type == ETargetType.TargetCollection && goal.Targets.Contains(kind);

    static GoalRule[] Goals(QuestData quest) => QuestTables.Quests[(int)quest.Id].Steps[(int)quest.StepId].Goals;

    void Begin(int questId, int stepId)
    {
        var quest = new QuestData { Id = (uint)questId, StepId = (uint)stepId, State = (uint)EQuestStatusType.QuestAccept };
        ListGoals(quest);
        Quests.QuestMap[quest.Id] = quest;
        Quests.TrackingId = quest.Id;
        // He may stand there already.
        foreach (var zone in zones.ToArray())
            Count(ETargetType.TargetEnterZone, goal => goal.Targets.Contains(zone));
    }

    /// <summary>Those of a step that was kept may stand in another order now: what is done of each follows its kind.</summary>
    static void ListGoals(QuestData quest)
    {
        var done = quest.TargetType.OrderBy(goal => goal.Key).Select(goal => (Type: goal.Value, Count: quest.TargetNum.GetValueOrDefault(goal.Key))).ToList();
        quest.TargetNum.Clear();
        quest.TargetMaxNum.Clear();
        quest.TargetType.Clear();
        foreach (var (i, goal) in Goals(quest).Index())
        {
            var same = done.FindIndex(one => one.Type == (int)goal.Type);
            quest.TargetNum.Add(i, same < 0 ? 0 : Math.Min(done[same].Count, goal.Count));
            quest.TargetMaxNum.Add(i, goal.Count);
            quest.TargetType.Add(i, (int)goal.Type);
            if (same >= 0)
                done.RemoveAt(same);
        }
    }

    /// <summary>Whether a quest still asks for something of the kind.</summary>
    internal bool HasToDo(ETargetType type) => Quests.QuestMap.Values.Any(quest => Goals(quest).Index().Any(goal => goal.Item.Type == type && quest.TargetNum[goal.Index] < goal.Item.Count));

    internal void OnSown(int seed) => Count(ETargetType.TargetCommunitySeedingUpdate, goal => goal.Targets.Contains(seed));

    void Count(ETargetType type, Predicate<GoalRule> isMeant)
    {
        foreach (var quest in Quests.QuestMap.Values.ToArray())
        {
            var goals = Goals(quest);
            var hasCounted = false;
            for (var i = 0; i < goals.Length; i++)
                if (goals[i].Type == type && (goals[i].Scene == 0 || goals[i].Scene == Scene.Id) && quest.TargetNum[i] < goals[i].Count && isMeant(goals[i]))
                {
                    quest.TargetNum[i]++;
                    hasCounted = true;
                }
            if (hasCounted && goals.Index().All(goal => quest.TargetNum[goal.Index] >= goal.Item.Count))
                GoOn(quest);
        }
    }

    void GoOn(QuestData quest)
    {
        var rule = QuestTables.Quests[(int)quest.Id];
        if (!Quests.HistoryMap.TryGetValue(quest.Id, out var history))
            Quests.HistoryMap.Add(quest.Id, history = new());
        history.StepHistory[quest.StepId] = 1;
        if (rule.Steps[(int)quest.StepId].Next is not 0 and var next)
        {
            Begin(rule.Id, next);
            return;
        }
        Quests.QuestMap.Remove(quest.Id);
        Quests.HistoryMap.Remove(quest.Id);
        Quests.FinishQuest[quest.Id] = true;
        Quests.TrackingId = 0;
        foreach (var (item, count) in QuestTables.Award(rule.Award))
            if (item == QuestTables.Experience)
                Gain(count);
            else
                Give(item, count);
        // The lanterns of the place greet it.
        Notify(new WorldNtf.Types.SyncSceneEvents { Evt = new() { Events = { new EventData { EventType = PlayLightAnimation, StrParams = { "bright", "usual" }, IntParams = { 1, 1 } } } } });
    }
}
