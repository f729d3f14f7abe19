using System.Collections.Frozen;
using System.Text.Json;
using VexorServer.World;

namespace VexorServer.Fishing;

/// <summary>What the content's tables say about fish, as far as a server has to know it.</summary>
static class FishingTables
{
    static readonly FrozenDictionary<int, JsonElement> areas = ByKey("FishingAreaTable", "SceneObjectId"), fish = ByKey("FishingTable", "FishId"), fights = ByKey("FishingTemplateTable", "FishingTemplateId");

    public static bool IsArea(int host) => areas.ContainsKey(host);

    /// <summary>A fish that stands in the list several times bites as often.</summary>
    public static Catch Draw(int area, Random random, Predicate<int> isWanted)
    {
        int[] group = [.. areas[area].GetProperty("FishGroup").EnumerateArray().Select(one => one.GetInt32())];
        var kind = Array.Find(group, isWanted) is not 0 and var wanted ? wanted : group[random.Next(group.Length)];
        var (size, wait) = (fish[kind].GetProperty("Size")[0], areas[area].GetProperty("WaitTime"));
        var fight = fights[fish[kind].GetProperty("FishingTemplateId")[0].GetInt32()];
        return new(kind, random.Next(size[0].GetInt32(), size[1].GetInt32() + 1), random.Next(Milliseconds(wait[0]), Milliseconds(wait[1]) + 1), 100_000 / fight.GetProperty("DrawSpeed")[1].GetInt32());
    }

    static int Milliseconds(JsonElement seconds) => (int)(seconds.GetSingle() * 1000);

    static FrozenDictionary<int, JsonElement> ByKey(string table, string key) => SceneTables.Rows(table).ToFrozenDictionary(row => SceneTables.Number(row, key));
}
