using System.Text.Json;
using VexorServer.World;

namespace VexorServer.Homes;

/// <summary>What may stand where, by the client's tables.</summary>
static class HomeTables
{
    public static readonly Dictionary<int, FurnitureRule> Furniture = Furnitures();

    static readonly Dictionary<int, int> lights = SceneTables.Rows("HomeEnvironmentLightTable").ToDictionary(row => SceneTables.Number(row, "Id"), row => SceneTables.Number(row, "Type"));
    static readonly JsonElement plant = SceneTables.Rows("HomePlantRuleTable").FirstOrDefault();
    static readonly JsonElement level = SceneTables.Rows("HomeLevelTable").FirstOrDefault();

    /// <summary>Seconds until what was watered is in bud, and from then on until it flowers.</summary>
    public static int GrowUpTime => SceneTables.Number(plant, "GrowUpTime");

    public static int PollinationTime => SceneTables.Number(plant, "PollinationTime");

    public static int LimitOf(bool isOuter) => SceneTables.Number(level, isOuter ? "OutdoorFurnitureLimit" : "IndoorFurnitureLimit");

    /// <summary>Light that a garden or rooms can have; 0 leaves it to the client.</summary>
    public static bool IsLightOf(bool isOuter, int light) => light == 0 || lights.GetValueOrDefault(light) == (isOuter ? 1 : 2);

    /// <summary>The garden of the only plot that there is.</summary>
    public static Plot Garden()
    {
        var plot = SceneTables.Rows("ResidentialDistricts")[0];
        var type = SceneTables.Rows("PlotType").Single(row => SceneTables.Number(row, "Id") == SceneTables.Number(plot, "PlotType"));
        var house = Numbers(type, "HousingSize");
        return new(PlaceOf(plot, "PlotPosition"), SizeOf(type, "Size"), PlaceOf(plot, "HousingPosition"), (house[0], house[1]));
    }

    public static Plot Rooms(int housingType)
    {
        var rooms = SceneTables.Rows("HousingType").Single(row => SceneTables.Number(row, "Id") == housingType);
        return new(PlaceOf(rooms, "HousingPosition"), SizeOf(rooms, "HousingSize"));
    }

    static Dictionary<int, FurnitureRule> Furnitures()
    {
        var groups = SceneTables.Rows("HousingItemsType").ToDictionary(row => SceneTables.Number(row, "Id"), row => SceneTables.Number(row, "GroupId"));
        return SceneTables.Rows("HousingItems").Select(row => new FurnitureRule(
            SceneTables.Number(row, "Id"), groups[SceneTables.Number(row, "Type")], SceneTables.Number(row, "IndoorOutdoorLimit"))).ToDictionary(rule => rule.Id);
    }

    static Place PlaceOf(JsonElement row, string column) => Numbers(row, column) is [var x, var y, var z] ? new(x, y, z, 0) : default;

    static (float, float, float) SizeOf(JsonElement row, string column) => Numbers(row, column) is [var width, var depth, var height] ? (width, depth, height) : default;

    static float[] Numbers(JsonElement row, string column) => [.. row.GetProperty(column).EnumerateArray().Select(number => number.GetSingle())];
}
