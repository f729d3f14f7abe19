using System.Text.Json;
using VexorServer.World;

namespace VexorServer.Quests;

/// <summary>The cutscenes and flows that players see, and where cutscenes leave them.</summary>
static class StoryTables
{
    /// <summary>What players have seen is kept by these numbers; those of flows begin here.</summary>
    const int FirstFlow = 1_000_000_000;

    static readonly Dictionary<int, JsonElement> cutscenes = SceneTables.Rows("CutsceneTable").ToDictionary(row => SceneTables.Number(row, "Id"));

    static readonly HashSet<int> flows = [.. SceneTables.Rows("PresentationEPFlowTable").Select(row => SceneTables.Number(row, "Id"))];

    public static bool IsKnown(int key) => key < FirstFlow ? cutscenes.ContainsKey(key) : flows.Contains(key - FirstFlow);

    /// <returns>null for a cutscene that leaves nobody there</returns>
    public static Place? EndOf(int cutscene, int scene)
    {
        if (!cutscenes.TryGetValue(cutscene, out var row) || SceneTables.Number(row, "BindingScene") != scene || !row.TryGetProperty("PlayerSyncPos", out var at) || at.GetArrayLength() < 3)
            return null;
        return new(at[0].GetSingle(), at[1].GetSingle(), at[2].GetSingle(), row.TryGetProperty("PlayerSyncRotation", out var dir) ? dir.GetSingle() : 0);
    }
}
