using VexorServer.World;
using Zproto;

namespace VexorServer.Quests;

/// <summary>The quests as the client's own tables and flows tell them.</summary>
static class QuestTables
{
    /// <summary>An item that stands for experience.</summary>
    public const int Experience = 1103;

    public static IReadOnlyDictionary<int, QuestRule> Quests { get; } = Read();

    static readonly Dictionary<int, (int Item, int Count)[]> awards = ContentTables.Read("AwardTable", row => row["AwardID"].Int, row => row["GroupContent"].Pairs);

    public static (int Item, int Count)[] Award(int id) => awards.GetValueOrDefault(id, []);

    /// <summary>Whether things of the kind belong to a quest.</summary>
    public static bool IsCollected(int kind) => Quests.Values.SelectMany(quest => quest.Steps.Values).SelectMany(step => step.Goals).Any(goal => goal.Type == ETargetType.TargetCollection && goal.Targets.Contains(kind));

    internal static Dictionary<int, QuestRule> Read() => ContentTables.Read("QuestTable", row => row["QuestId"].Int, row =>
    {
        var nodes = row["StepFlowPath"].File["value"]["nodes"];
        var steps = new Dictionary<int, StepRule>();
        foreach (var node in nodes.Members.Where(node => node["is"].Text == "TaskStep"))
            if (!steps.TryAdd(node["stepId"].Int, ReadStep(node, nodes)))
                throw node["stepId"].Misfit("another step has this number");
        var first = StepAt(nodes, nodes["start"]["endTrans"]);
        return steps.ContainsKey(first)
            ? new QuestRule(row["QuestId"].Int, row["AccpetType"][1].Int, row["AccpetType"][2].Int, row["AwardId"].Int, row["PreQuest"].Ints, first, steps)
            : throw nodes["start"]["endTrans"].Misfit("leads to no step");
    });

    static StepRule ReadStep(TableRow step, TableRow nodes) =>
        new(step["stepId"].Int, StepAt(nodes, step["trans"][step["stepCompletePort"].Int]), [.. step["targetCompleteEvaluators"].Items.Select(ReadGoal)]);

    static GoalRule ReadGoal(TableRow goal)
    {
        var type = Enum.TryParse<ETargetType>(goal["targetType"].Text, out var known) ? known : default;
        int[] targets = type switch
        {
            ETargetType.TargetEnterZone => Placed(goal["zoneIDList"], "Zone"),
            ETargetType.TargetCollection => Rows(goal["collectionIDList"], "CollectionTable"),
            ETargetType.TargetKillMonster => Rows(goal["monsterIDList"], "MonsterTable"),
            ETargetType.TargetNpcFlow => Rows(goal["npcId"], "NpcTable"),
            ETargetType.TargetCommunitySeedingUpdate => Rows(goal["seedId"], "HomeSeedTable"),
            ETargetType.TargetGetItem => Rows(goal["itemId"], "ItemTable"),
            ETargetType.TargetEntityPhoto => Placed(goal["entityUId"], "Npc", "Collection", "SceneObject"),
            _ => throw goal["targetType"].Misfit($"the server doesn't count {goal["targetType"].Text}"),
        };
        return new(type, goal["count"].Int, goal["sceneId"].Int, targets, goal["flowId"].Int);

        int[] Placed(TableRow targets, params string[] kinds)
        {
            var scenes = goal["sceneId"].Int is not 0 and var scene ? [scene] : SceneTables.Scenes().Select(one => one.Id);
            return Existing(targets, "nothing there has the number", scenes.SelectMany(scene => kinds.SelectMany(kind => ContentTables.Read($"LevelEntities/{scene}/{kind}EntityTable", row => row["UId"].Int))));
        }
    }

    static int[] Rows(TableRow targets, string table) => Existing(targets, $"{table} has no row", ContentTables.Read(table, row => row["Id"].Int));

    /// <param name="targets">one number or several</param>
    static int[] Existing(TableRow targets, string otherwise, IEnumerable<int> known)
    {
        int[] wanted = targets.IsList ? targets.Ints : [targets.Int];
        return wanted.Except(known).ToArray() is [var missing, ..] ? throw targets.Misfit($"{otherwise} {missing}") : wanted;
    }

    /// <summary>0 where the quest ends.</summary>
    static int StepAt(TableRow nodes, TableRow exit) =>
        exit.Text.Length == 0 ? 0 : nodes[exit.Text] is { IsEmpty: false } next ? next["stepId"].Int : throw exit.Misfit($"there is no {exit.Text}");
}
