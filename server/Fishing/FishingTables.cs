/*
 * Reads three tables at the first use and draws from them what bites in an area. Each table is
 * checked against the one before it, so the fields have to stay in this order: fights, then fish,
 * then areas. A row that does not fit throws while loading, which lets Draw look things up without
 * checks.
 */
using System.Collections.Frozen;

namespace VexorServer.Fishing;

/// <summary>What the content's tables say about fish, as far as a server has to know it.</summary>
static class FishingTables
{
    const int Ms = 1000;

    /// <summary>The shortest time of each fight, in milliseconds.</summary>
    static readonly Dictionary<int, int> fights = ContentTables.Read("FishingTemplateTable", row => row["FishingTemplateId"].Int, row =>
        row["DrawSpeed"][1].Int is > 0 and var speed ? 100 * Ms / speed : throw row["DrawSpeed"].Misfit("pulling has to bring the fish nearer"));

    /// <summary>
    /// Only the first size range and the first fight template of a row are used.
    /// </summary>
    static readonly FrozenDictionary<int, ((int From, int To) Size, int FightMs)> fish = ContentTables.Read("FishingTable", row => row["FishId"].Int, row =>
        (RangeOf(row["Size"][0], 1), fights.TryGetValue(row["FishingTemplateId"][0].Int, out var time) ? time : throw row["FishingTemplateId"].Misfit("no such row in FishingTemplateTable"))).ToFrozenDictionary();

    static readonly FrozenDictionary<int, (int[] Fish, (int From, int To) WaitMs)> areas = ContentTables.Read("FishingAreaTable", row => row["SceneObjectId"].Int, row =>
        (FishOf(row["FishGroup"]), RangeOf(row["WaitTime"], Ms))).ToFrozenDictionary();

    public static bool IsArea(int host) => areas.ContainsKey(host);

    /// <summary>A fish that stands in the list several times bites as often.</summary>
    public static Catch Draw(int area, Random random, Predicate<int> isWanted)
    {
        // Throws for an unknown area, so IsArea has to be asked first, as Player.Fish does.
        var (group, wait) = areas[area];
        // Find gives 0 when nothing in the group is wanted, and only then does chance decide.
        // Otherwise the first wanted fish of the list bites every time.
        var kind = Array.Find(group, isWanted) is not 0 and var wanted ? wanted : group[random.Next(group.Length)];
        var (size, fight) = fish[kind];
        return new(kind, random.Next(size.From, size.To + 1), random.Next(wait.From, wait.To + 1), fight);
    }

    static int[] FishOf(TableRow group)
    {
        var kinds = group.Ints;
        return kinds.Length == 0 ? throw group.Misfit("is empty") : Array.Find(kinds, kind => !fish.ContainsKey(kind)) is not 0 and var unknown ? throw group.Misfit($"FishingTable has no row {unknown}") : kinds;
    }

    static (int From, int To) RangeOf(TableRow pair, int unit)
    {
        // The unit comes before the cut to whole numbers: 2.5 s become 2500 ms, while a size of
        // 2.5 becomes 2.
        var (from, to) = ((int)(pair[0].Float * unit), (int)(pair[1].Float * unit));
        return from <= to ? (from, to) : throw pair.Misfit($"{from} is more than {to}");
    }
}
