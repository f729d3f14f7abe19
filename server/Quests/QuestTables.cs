using System.Text.Json;
using VexorServer.World;
using Zproto;

namespace VexorServer.Quests;

/// <summary>The quests as the client's own tables and flows tell them.</summary>
static class QuestTables
{
    /// <summary>An item that stands for experience.</summary>
    public const int Experience = 1103;

    public static IReadOnlyDictionary<int, QuestRule> Quests { get; } =
        SceneTables.Rows("QuestTable").Select(Read).ToDictionary(quest => quest.Id);

    static readonly Dictionary<int, (int Item, int Count)[]> awards =
        SceneTables.Rows("AwardTable").ToDictionary(row => row.GetProperty("AwardID").GetInt32(), row => row.GetProperty("GroupContent").EnumerateArray().Select(item => (item[0].GetInt32(), item[1].GetInt32())).ToArray());

    public static (int Item, int Count)[] Award(int id) => awards.GetValueOrDefault(id, []);

    /// <summary>Whether things of the kind belong to a quest.</summary>
    public static bool IsCollected(int kind) => Quests.Values.SelectMany(quest => quest.Steps.Values).SelectMany(step => step.Goals).Any(goal => goal.Type == ETargetType.TargetCollection && goal.Targets.Contains(kind));

    static QuestRule Read(JsonElement row)
    {
        var giver = row.GetProperty("AccpetType");
        var nodes = SceneTables.File(row.GetProperty("StepFlowPath").GetString()!).GetProperty("value").GetProperty("nodes");
        var steps = nodes.EnumerateObject().Where(node => node.Value.GetProperty("is").GetString() == "TaskStep").Select(node => ReadStep(node.Value, nodes)).ToDictionary(step => step.Id);
        return new(Number(row, "QuestId"), giver[1].GetInt32(), giver[2].GetInt32(), Number(row, "AwardId"), Numbers(row, "PreQuest"), StepAt(nodes, nodes.GetProperty("start").GetProperty("endTrans")), steps);
    }

    static StepRule ReadStep(JsonElement step, JsonElement nodes) => new(
        Number(step, "stepId"),
        step.TryGetProperty("trans", out var exits) ? StepAt(nodes, exits[Number(step, "stepCompletePort")]) : 0,
        [.. step.GetProperty("targetCompleteEvaluators").EnumerateArray().Select(ReadGoal)]);

    static GoalRule ReadGoal(JsonElement goal)
    {
        var type = Enum.Parse<ETargetType>(goal.GetProperty("targetType").GetString()!);
        var targets = type switch
        {
            ETargetType.TargetEnterZone => Numbers(goal, "zoneIDList"),
            ETargetType.TargetCollection => Numbers(goal, "collectionIDList"),
            ETargetType.TargetKillMonster => Numbers(goal, "monsterIDList"),
            ETargetType.TargetNpcFlow => [Number(goal, "npcId")],
            ETargetType.TargetCommunitySeedingUpdate => [Number(goal, "seedId")],
            ETargetType.TargetGetItem => [Number(goal, "itemId")],
            ETargetType.TargetEntityPhoto => [Number(goal, "entityUId")],
            _ => throw new NotSupportedException($"Nobody counts {type}."),
        };
        return new(type, Number(goal, "count"), Number(goal, "sceneId"), targets, Number(goal, "flowId"));
    }

    static int StepAt(JsonElement nodes, JsonElement name) => Number(nodes.GetProperty(name.GetString()!), "stepId");

    static int Number(JsonElement row, string name) => row.TryGetProperty(name, out var value) ? value.GetInt32() : 0;

    static int[] Numbers(JsonElement row, string name) => row.TryGetProperty(name, out var values) ? [.. values.EnumerateArray().Select(value => value.GetInt32())] : [];
}
