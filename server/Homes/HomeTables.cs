/*
 * Reads the content tables that govern homes and answers what House asks of them: furniture rules,
 * lights, growing times, limits and the bounds of plots. The static fields are filled once, while
 * Garden and Rooms go through their tables whenever they are called. Furniture of an unknown type,
 * or a district of an unknown plot type, throws; a missing model just gives a size of zero.
 */
using VeltEngine;
using VexorServer.World;

namespace VexorServer.Homes;

/// <summary>What may stand where, by the client's tables.</summary>
static class HomeTables
{
    public static readonly Dictionary<int, FurnitureRule> Furniture = Furnitures();

    /// <summary>
    /// Type 1 is for the garden and 2 for rooms. An unknown id reads as 0, which is neither, so
    /// IsLightOf refuses it.
    /// </summary>
    static readonly Dictionary<int, int> lights = ContentTables.Read("HomeEnvironmentLightTable", row => row["Id"].Int, row => row["Type"].Int);
    static readonly (int GrowUp, int Pollination) times = ContentTables.Read("HomePlantRuleTable", row => (row["GrowUpTime"].Int, row["PollinationTime"].Int)).FirstOrDefault();
    /// <summary>
    /// The first row counts. Without one both limits are 0, and as House compares with &gt;=,
    /// players could then place nothing.
    /// </summary>
    static readonly (int Outdoor, int Indoor) limits = ContentTables.Read("HomeLevelTable", row => (row["OutdoorFurnitureLimit"].Int, row["IndoorFurnitureLimit"].Int)).FirstOrDefault();

    /// <summary>How high somebody steps.</summary>
    public static float Step { get; } = ContentTables.Read("GlobalTable", row => row["MoveStepOffset"].Float).FirstOrDefault();

    /// <summary>Seconds until what was watered is in bud, and from then on until it flowers.</summary>
    public static int GrowUpTime => times.GrowUp;

    public static int PollinationTime => times.Pollination;

    public static int LimitOf(bool isOuter) => isOuter ? limits.Outdoor : limits.Indoor;

    /// <summary>Light that a garden or rooms can have; 0 leaves it to the client.</summary>
    public static bool IsLightOf(bool isOuter, int light) => light == 0 || lights.GetValueOrDefault(light) == (isOuter ? 1 : 2);

    /// <summary>The garden of the only plot that there is.</summary>
    public static Plot Garden()
    {
        var types = ContentTables.Read("PlotType", row => row["Id"].Int, row => (Size: SizeOf(row["Size"]), House: (row["HousingSize"][0].Float, row["HousingSize"][1].Float)));
        return ContentTables.Read("ResidentialDistricts", row => types.TryGetValue(row["PlotType"].Int, out var type)
            ? new Plot(SceneTables.PlaceAt(row["PlotPosition"]), type.Size, SceneTables.PlaceAt(row["HousingPosition"]), type.House)
            : throw row["PlotType"].Misfit("no such row in PlotType")).FirstOrDefault();
    }

    /// <summary>
    /// An unknown housing type gives a default Plot of size 0. No house is passed on, so Plot.Holds
    /// cuts nothing out of the floor.
    /// </summary>
    public static Plot Rooms(int housingType) =>
        ContentTables.Read("HousingType", row => row["Id"].Int, row => new Plot(SceneTables.PlaceAt(row["HousingPosition"]), SizeOf(row["HousingSize"]))).GetValueOrDefault(housingType);

    static Dictionary<int, FurnitureRule> Furnitures()
    {
        var groups = ContentTables.Read("HousingItemsType", row => row["Id"].Int, row => row["GroupId"].Int);
        // GoData begins with Z, then come X and Y: 2, 1, 3 becomes (1, 3, 2), and halved below
        // (0.5, 1.5, 1).
        var sizes = ContentTables.Read("ModelTable", row => row["ModelID"].Int, row => new Vector3(row["GoData"][1].Float, row["GoData"][2].Float, row["GoData"][0].Float));
        return ContentTables.Read("HousingItems", row => row["Id"].Int, row => new FurnitureRule(row["Id"].Int,
            groups.TryGetValue(row["Type"].Int, out var group) ? group : throw row["Type"].Misfit("no such row in HousingItemsType"), row["IndoorOutdoorLimit"].Int,
            sizes.GetValueOrDefault(row["ModelID"].Int) / 2));
    }

    static (float, float, float) SizeOf(TableRow size) => (size[0].Float, size[1].Float, size[2].Float);
}
