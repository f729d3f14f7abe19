using System.Text.Json;
using Zproto;

namespace VexorServer.World;

/// <summary>What the content's tables say, as far as a server has to know it.</summary>
static class SceneTables
{
    static readonly JsonDocumentOptions options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>Those that players share.</summary>
    public static IEnumerable<(int Id, int BornPoint)> Scenes()
    {
        const int lastClientScene = 2;
        foreach (var row in Rows("SceneTable"))
            if (Number(row, "SceneSubType") > lastClientScene)
                yield return (Number(row, "Id"), Number(row, "BornId"));
    }

    public static Dictionary<int, Place> Points(int scene) =>
        Rows($"LevelEntities/{scene}/ScenePointInfoTable").ToDictionary(row => Number(row, "UId"), PlaceOf);

    public static IEnumerable<(int Id, int TableId, Place Home)> Monsters(int scene) =>
        Rows($"LevelEntities/{scene}/MonsterEntityTable").Select(row => (Number(row, "UId"), Number(row, "Id"), PlaceOf(row)));

    /// <summary>The scene and the point at which each transfer ends, and what one has to know for it.</summary>
    public static Dictionary<int, (int Scene, int Point, int Pivot)> Transfers() =>
        Rows("TransferTable").ToDictionary(row => Number(row, "Id"), row => (Number(row, "MapId"), Number(row, "ScenePoint"), Number(row, "PivotId")));

    /// <summary>Zones whose data name a transfer.</summary>
    public static IEnumerable<Gate> Gates(int scene)
    {
        var transfers = Transfers();
        foreach (var row in Rows($"LevelEntities/{scene}/ZoneEntityTable"))
            if (int.TryParse(row.GetProperty("OptionData").GetString(), out var transfer))
                yield return new(PlaceOf(row), row.GetProperty("ZoneParam")[0].GetSingle() / 2, row.GetProperty("ZoneParam")[2].GetSingle(), transfers[transfer].Scene, transfer);
    }

    /// <summary>The experience that leads from each level to the next, and the attributes that the level brings.</summary>
    public static (int Experience, (EAttrType Attr, int Value)[] Gains)[] Levels()
    {
        return [.. Rows("PlayerLevelTable").OrderBy(row => Number(row, "Level")).Select(row => (Number(row, "Exp"), GainsOf(row)))];

        static (EAttrType, int)[] GainsOf(JsonElement row) =>
            row.TryGetProperty("LevelUpAttr", out var gains) ? [.. gains.EnumerateArray().Select(gain => ((EAttrType)gain[0].GetInt32(), gain[1].GetInt32()))] : [];
    }

    /// <summary>The name of a scene's land, or nothing.</summary>
    public static string LandOf(int scene)
    {
        var resource = Rows("SceneTable").Where(row => Number(row, "Id") == scene).Select(row => Number(row, "SceneResourceId")).FirstOrDefault();
        return Rows("SceneResourceTable").Where(row => Number(row, "Id") == resource).Select(row => Path.GetFileName(row.GetProperty("SceneFile").GetString()!)).FirstOrDefault("");
    }

    internal static Place PlaceOf(JsonElement row)
    {
        var position = row.GetProperty("Position");
        return new(position[0].GetSingle(), position[1].GetSingle(), position[2].GetSingle(), row.TryGetProperty("Rotation", out var dir) ? dir.GetSingle() : 0);
    }

    internal static int Number(JsonElement row, string column) => row.TryGetProperty(column, out var value) ? value.GetInt32() : 0;

    /// <summary>A file of the content that is no table.</summary>
    internal static JsonElement File(string address)
    {
        using var file = ContentFiles.Open(address) ?? throw new FileNotFoundException(address);
        return JsonDocument.Parse(file, options).RootElement;
    }

    internal static JsonElement[] Rows(string table)
    {
        using var file = ContentFiles.Open(table);
        return file == null ? [] : [.. JsonDocument.Parse(file, options).RootElement.EnumerateArray()];
    }
}
