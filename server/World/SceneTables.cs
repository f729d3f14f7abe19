using Zproto;

namespace VexorServer.World;

/// <summary>What the content's tables say, as far as a server has to know it.</summary>
static class SceneTables
{
    static readonly Dictionary<int, (int Scene, int Point, int Pivot)> transfers = ContentTables.Read("TransferTable", row => row["Id"].Int, row =>
        Points(row["MapId"].Int).ContainsKey(row["ScenePoint"].Int) ? (row["MapId"].Int, row["ScenePoint"].Int, row["PivotId"].Int)
            : throw row["ScenePoint"].Misfit($"scene {row["MapId"].Int} has no point {row["ScenePoint"].Int}"));

    /// <summary>Those that players share.</summary>
    public static IEnumerable<(int Id, int BornPoint)> Scenes()
    {
        const int lastClientScene = 2;
        return ContentTables.Read("SceneTable", row => row["Id"].Int, row => (Type: row["SceneSubType"].Int, BornPoint: row["BornId"].Int))
            .Where(scene => scene.Value.Type > lastClientScene).Select(scene => (scene.Key, scene.Value.BornPoint));
    }

    public static Dictionary<int, Place> Points(int scene) => ContentTables.Read($"LevelEntities/{scene}/ScenePointInfoTable", row => row["UId"].Int, PlaceOf);

    public static IEnumerable<(int Id, int TableId, Place Home)> Monsters(int scene) =>
        ContentTables.Read($"LevelEntities/{scene}/MonsterEntityTable", row => row["UId"].Int, row => (row["UId"].Int, row["Id"].Int, PlaceOf(row))).Values;

    /// <summary>The scene and the point at which each transfer ends, and what one has to know for it.</summary>
    public static Dictionary<int, (int Scene, int Point, int Pivot)> Transfers() => transfers;

    /// <summary>Zones whose data name a transfer.</summary>
    public static IEnumerable<Gate> Gates(int scene) =>
        ContentTables.Read($"LevelEntities/{scene}/ZoneEntityTable", row => int.TryParse(row["OptionData"].Text, out var transfer)
            ? new Gate(PlaceOf(row), row["ZoneParam"][0].Float / 2, row["ZoneParam"][2].Float,
                transfers.TryGetValue(transfer, out var way) ? way.Scene : throw row["OptionData"].Misfit($"TransferTable has no row {transfer}"), transfer)
            : (Gate?)null).OfType<Gate>();

    /// <summary>Where clients let the wind carry off who walks in.</summary>
    public static IEnumerable<Gate> WindMouths(int scene)
    {
        const int mouth = 301;
        return ContentTables.Read($"LevelEntities/{scene}/ZoneEntityTable", row => row["Id"].Int == mouth
            ? new Gate(PlaceOf(row), row["ZoneParam"][0].Float / 2, row["ZoneParam"][2].Float, scene, 0) : (Gate?)null).OfType<Gate>();
    }

    /// <summary>The experience that leads from each level to the next, and the attributes that the level brings.</summary>
    public static (int Experience, (EAttrType Attr, int Value)[] Gains)[] Levels() =>
        [.. ContentTables.Read("PlayerLevelTable", row => (Level: row["Level"].Int, Experience: row["Exp"].Int, Gains: row["LevelUpAttr"].Pairs))
            .OrderBy(row => row.Level).Select(row => (row.Experience, row.Gains.Select(gain => ((EAttrType)gain.Item1, gain.Item2)).ToArray()))];

    /// <summary>The name of a scene's land, or nothing.</summary>
    public static string LandOf(int scene)
    {
        var resource = ContentTables.Read("SceneTable", row => row["Id"].Int, row => row["SceneResourceId"].Int).GetValueOrDefault(scene);
        return Path.GetFileName(ContentTables.Read("SceneResourceTable", row => row["Id"].Int, row => row["SceneFile"].Text).GetValueOrDefault(resource, ""));
    }

    internal static Place PlaceOf(TableRow row) => PlaceAt(row["Position"], row["Rotation"].Float);

    internal static Place PlaceAt(TableRow position, float dir = 0) => new(position[0].Float, position[1].Float, position[2].Float, dir);
}
