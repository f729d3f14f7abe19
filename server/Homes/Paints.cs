using VexorServer.World;

namespace VexorServer.Homes;

/// <summary>What walls and floors can be painted with.</summary>
static class Paints
{
    /// <summary>For which part of a house each one is, by its row of HousingItems.</summary>
    static readonly Dictionary<int, int> parts = Read();

    public static bool IsFor(int part, int paint) => parts.TryGetValue(paint, out var meant) && meant == part;

    static Dictionary<int, int> Read()
    {
        var textures = SceneTables.Rows("HomeTextureTable").ToDictionary(row => SceneTables.Number(row, "Id"), row => SceneTables.Number(row, "Type"));
        return SceneTables.Rows("HousingItems").Where(row => textures.ContainsKey(SceneTables.Number(row, "TextureId")))
            .ToDictionary(row => SceneTables.Number(row, "Id"), row => textures[SceneTables.Number(row, "TextureId")]);
    }
}
