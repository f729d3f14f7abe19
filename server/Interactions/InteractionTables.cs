using System.Collections.Frozen;
using System.Text.Json;
using VexorServer.World;
using Zproto;

namespace VexorServer.Interactions;

/// <summary>What the content's tables say about interactions, as far as a server has to know it.</summary>
static class InteractionTables
{
    /// <summary>The first number of the server's own actions.</summary>
    const int FirstOwn = 1000;

    static readonly FrozenDictionary<int, InteractionRule> rules = Rules().ToFrozenDictionary(rule => rule.Id);

    public static InteractionRule? Rule(int id) => rules.GetValueOrDefault(id);

    /// <summary>By their uuids.</summary>
    public static Dictionary<long, PlacedHost> Hosts(int scene) =>
        Placed(scene, EEntityType.EntNpc, "Npc").Concat(Placed(scene, EEntityType.EntCollection, "Collection")).Concat(Placed(scene, EEntityType.EntSceneObject, "SceneObject")).Concat(Seats(scene))
            .ToDictionary(host => host.Uuid);

    public static Dictionary<int, PlacedZone> Zones(int scene)
    {
        var zones = new Dictionary<int, PlacedZone>();
        foreach (var row in SceneTables.Rows($"LevelEntities/{scene}/ZoneEntityTable"))
            if (SceneTables.Number(row, "SourceType") == (int)EEntitySourceType.EntitySourceClient && row.GetProperty("ZoneParam") is var size)
                zones.Add(SceneTables.Number(row, "UId"), new(SceneTables.Number(row, "UId"), SceneTables.PlaceOf(row), MathF.Max(size[0].GetSingle(), size[1].GetSingle()) / MathF.Sqrt(2)));
        return zones;
    }

    static IEnumerable<PlacedHost> Placed(int scene, EEntityType type, string table)
    {
        var kinds = SceneTables.Rows(table + "Table").ToDictionary(row => SceneTables.Number(row, "Id"));
        foreach (var row in SceneTables.Rows($"LevelEntities/{scene}/{table}EntityTable"))
        {
            var (source, id) = ((EEntitySourceType)SceneTables.Number(row, "SourceType"), SceneTables.Number(row, "Id"));
            if (source == EEntitySourceType.EntitySourceServer || !kinds.TryGetValue(id, out var kind))
                continue;
            yield return new(type, SceneTables.Number(row, "UId"), id, SceneTables.PlaceOf(row), source, OffersOf(kind));
        }
    }

    /// <summary>Places of a scene that are no entities.</summary>
    static IEnumerable<PlacedHost> Seats(int scene)
    {
        const int idsPerScene = 1000;
        foreach (var row in SceneTables.Rows("StaticInteractiveObjectTable").Where(row => SceneTables.Number(row, "Id") / idsPerScene == scene))
        {
            var (id, places, ranges) = (SceneTables.Number(row, "Id"), Numbers(row, "TriggerPosition").Chunk(3).Select(at => new Place(at[0], at[1], at[2], 0)), Numbers(row, "Radius"));
            var seats = places.Zip(ranges).ToArray();
            yield return new(EEntityType.EntStaticObject, id, id, seats[0].First, EEntitySourceType.EntitySourceServer, OffersOf(row)) { Seats = seats };
        }

        static IEnumerable<float> Numbers(JsonElement row, string column) => row.GetProperty(column).EnumerateArray().Select(number => number.GetSingle());
    }

    static (int, int)[] OffersOf(JsonElement kind) =>
        kind.TryGetProperty("InteractionTemplate", out var list) ? [.. list.EnumerateArray().Select(offer => (offer[0].GetInt32(), offer[1].GetInt32()))] : [];

    static IEnumerable<InteractionRule> Rules()
    {
        var kinds = SceneTables.Rows("InteractionAction").ToDictionary(row => SceneTables.Number(row, "Id"));
        foreach (var row in SceneTables.Rows("InteractiveTable"))
            yield return new(SceneTables.Number(row, "Id"), row.TryGetProperty("ToServer", out var asks) && asks.GetBoolean(),
                row.TryGetProperty("TriggerRange", out var range) ? range[0].GetSingle() : 0, SceneTables.Number(row, "IsMore") > 0, SceneTables.Number(row, "Cooldown"),
                row.TryGetProperty("ActionStage", out var stages) ? [.. stages.EnumerateArray().Select(Stage)] : []);

        StageRule Stage(JsonElement stage)
        {
            var actions = stage.EnumerateArray().Select(action => action.EnumerateArray().Select(text => text.GetString()!).ToArray()).ToArray();
            // The end of an action is told if its time is limited.
            return new(
                [.. actions.Select(action => (Id: int.Parse(action[0]), action)).Where(action => kinds.TryGetValue(action.Id, out var kind) && SceneTables.Number(kind, "MaxTime") > 0)
                    .Select(action => ((EInteractionAction)action.Id, SecondsOf(action.action)))],
                [.. actions.Where(action => int.Parse(action[0]) >= FirstOwn).Select(action => ((EInteractionAction)int.Parse(action[0]), action[1..].Select(int.Parse).ToArray()))]);
        }
    }

    /// <summary>Bars tell how long they take.</summary>
    static float SecondsOf(string[] action) =>
        action is [var kind, _, var duration, ..] && kind == ((int)EInteractionAction.ProgressBar).ToString() ? int.Parse(duration) / 1000f : 0;
}
