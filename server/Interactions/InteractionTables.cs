/*
 * Turns content tables into the rules, hosts and zones that interactions are checked against.
 * Rules and the ids of jumps are read once into frozen collections, while Hosts and Zones read the
 * tables of a scene when asked. Hosts joins the three entity tables, through Placed, with Seats,
 * and keys them by uuid, so two hosts with one uuid would throw. Broken references in the content
 * throw as well, instead of being left out.
 */
using System.Collections.Frozen;
using System.Globalization;
using VexorServer.World;
using Zproto;

namespace VexorServer.Interactions;

/// <summary>What the content's tables say about interactions, as far as a server has to know it.</summary>
static class InteractionTables
{
    /// <summary>The first number of the server's own actions.</summary>
    const int FirstOwn = 1000;

    /// <summary>Metres that people with a mind of their own go from their places.</summary>
    const float Leash = 30;

    static readonly FrozenDictionary<int, InteractionRule> rules = Rules().ToFrozenDictionary();

    /// <summary>
    /// Needed just as a set of ids, to check the jump that a bouncing zone names.
    /// </summary>
    static readonly FrozenSet<int> jumps = ContentTables.Read("JumpTable", row => row["Id"].Int, row => row["Id"].Int).Keys.ToFrozenSet();

    public static InteractionRule? Rule(int id) => rules.GetValueOrDefault(id);

    /// <summary>By their uuids.</summary>
    public static Dictionary<long, PlacedHost> Hosts(int scene) =>
        Placed(scene, EEntityType.EntNpc, "Npc").Concat(Placed(scene, EEntityType.EntCollection, "Collection")).Concat(Placed(scene, EEntityType.EntSceneObject, "SceneObject")).Concat(Seats(scene))
            .ToDictionary(host => host.Uuid);

    /// <summary>
    /// Rows that are not the client's own give null instead of a zone.
    /// </summary>
    public static Dictionary<int, PlacedZone> Zones(int scene) => ContentTables.Read($"LevelEntities/{scene}/ZoneEntityTable", row => row["UId"].Int, row =>
    {
        if (row["SourceType"].Int != (int)EEntitySourceType.EntitySourceClient)
            return null;
        var (jump, rise) = BounceOf(row["OptionData"]);
        var (width, height) = (MathF.Max(row["ZoneParam"][0].Float, row["ZoneParam"][1].Float), row["ZoneParam"][2].Float);
        // The radius reaches from the middle of a square base to a top corner, with the longer
        // side taken for both. Sides of 6 and 8 and a height of 2 give the root of 64 / 2 + 4,
        // which is 6.
        return new PlacedZone(row["UId"].Int, SceneTables.PlaceOf(row), MathF.Sqrt(width * width / 2 + height * height), jump, rise);
    });

    static (int Jump, float Rise) BounceOf(TableRow data)
    {
        // Anything but three words starting with "bounce" means no bounce, (0, 0).
        if (data.Text.Split(' ') is not ["bounce", var kind, var speed])
            return default;
        // Once it says bounce, a wrong number is an error. The invariant culture reads "7.5" alike
        // on any machine.
        return int.TryParse(kind, out var jump) && jumps.Contains(jump) && float.TryParse(speed, CultureInfo.InvariantCulture, out var rise)
            ? (jump, rise) : throw data.Misfit("needs a row of the JumpTable and a speed");
    }

    static IEnumerable<PlacedHost> Placed(int scene, EEntityType type, string table)
    {
        // The table's name serves twice: "Npc" leads to NpcTable for the offers of a kind and to
        // NpcEntityTable for those placed in the scene.
        var offers = ContentTables.Read(table + "Table", row => row["Id"].Int, row => row["InteractionTemplate"].Pairs);
        // Entities that the server keeps are left out before their offers are looked up, so a
        // missing row matters for the others alone. Leash is the constant on the right, and 0 for
        // those without a mind of their own.
        return ContentTables.Read($"LevelEntities/{scene}/{table}EntityTable", row => row["UId"].Int, row =>
            (EEntitySourceType)row["SourceType"].Int is not EEntitySourceType.EntitySourceServer and var source
                ? new PlacedHost(type, row["UId"].Int, row["Id"].Int, SceneTables.PlaceOf(row), source,
                    offers.TryGetValue(row["Id"].Int, out var offered) ? offered : throw row["Id"].Misfit($"{table}Table has no row {row["Id"].Int}"))
                {
                    Leash = row["IsAiEnabled"].Bool ? Leash : 0,
                } : null).Values;
    }

    /// <summary>Places of a scene that are no entities.</summary>
    static IEnumerable<PlacedHost> Seats(int scene)
    {
        const int idsPerScene = 1000;
        return ContentTables.Read("StaticInteractiveObjectTable", row => row["Id"].Int, row =>
        {
            // The scene is in the id: 8012 belongs to scene 8.
            var id = row["Id"].Int;
            if (id / idsPerScene != scene)
                return null;
            // Three numbers make a place, and a remainder is dropped. Zip ends with the shorter
            // list, so seven numbers and two radii give two seats, and a place without a radius is
            // none.
            var seats = row["TriggerPosition"].Floats.Chunk(3).Where(at => at.Length == 3).Select(at => new Place(at[0], at[1], at[2], 0)).Zip(row["Radius"].Floats).ToArray();
            // The first seat also serves as the place of the whole. The server counts as source,
            // so the uuid goes without the client's bit.
            return seats.Length == 0 ? throw row["TriggerPosition"].Misfit("is no place with a radius")
                : new PlacedHost(EEntityType.EntStaticObject, id, id, seats[0].First, EEntitySourceType.EntitySourceServer, row["InteractionTemplate"].Pairs) { Seats = seats };
        }).Values;
    }

    static Dictionary<int, InteractionRule> Rules()
    {
        // Has to be read before the rules, as Stage looks up here which actions are timed.
        var isTimed = ContentTables.Read("InteractionAction", row => row["Id"].Int, row => row["MaxTime"].Int > 0);
        // A stage sorts its actions into two lists, and one action may be in both: timed ones with
        // their seconds, and those from 1000 on with the numbers that follow the first. A bar with
        // 2500 in its third column takes 2.5 seconds; other timed actions get 0.
        return ContentTables.Read("InteractiveTable", row => row["Id"].Int, row => new InteractionRule(
            row["Id"].Int, row["ToServer"].Bool, row["TriggerRange"][0].Float, row["IsMore"].Int > 0, row["Cooldown"].Int, row["Insightusable"].Int > 0, [.. row["ActionStage"].Items.Select(Stage)]));

        // The end of an action is told if its time is limited.
        StageRule Stage(TableRow actions) => new(
            [.. actions.Items.Where(action => isTimed.GetValueOrDefault(action[0].Int)).Select(action => ((EInteractionAction)action[0].Int, SecondsOf(action)))],
            [.. actions.Items.Where(action => action[0].Int >= FirstOwn).Select(action => ((EInteractionAction)action[0].Int, action.Ints[1..]))]);
    }

    /// <summary>Bars tell how long they take.</summary>
    static float SecondsOf(TableRow action) => action[0].Int == (int)EInteractionAction.ProgressBar ? action[2].Int / 1000f : 0;
}
