using VexorServer.World;

namespace VexorServer.Quests;

/// <summary>The cutscenes and flows that players see, and where cutscenes leave them.</summary>
static class StoryTables
{
    /// <summary>What players have seen is kept by these numbers; those of flows begin here.</summary>
    const int FirstFlow = 1_000_000_000;

    static readonly Dictionary<int, (int Scene, Place? End)> cutscenes = ContentTables.Read("CutsceneTable", row => row["Id"].Int, row =>
        (row["BindingScene"].Int, row["PlayerSyncPos"].Floats.Length < 3 ? (Place?)null : SceneTables.PlaceAt(row["PlayerSyncPos"], row["PlayerSyncRotation"].Float)));

    static readonly HashSet<int> flows = [.. ContentTables.Read("PresentationEPFlowTable", row => row["Id"].Int)];

    public static bool IsKnown(int key) => key < FirstFlow ? cutscenes.ContainsKey(key) : flows.Contains(key - FirstFlow);

    /// <returns>null for a cutscene that leaves nobody there</returns>
    public static Place? EndOf(int cutscene, int scene) => cutscenes.TryGetValue(cutscene, out var row) && row.Scene == scene ? row.End : null;
}
