namespace VexorServer.Homes;

/// <summary>What walls and floors can be painted with.</summary>
static class Paints
{
    /// <summary>For which part of a house each one is, by its row of HousingItems.</summary>
    static readonly Dictionary<int, int?> parts = Read();

    public static bool IsFor(int part, int paint) => parts.TryGetValue(paint, out var meant) && meant == part;

    static Dictionary<int, int?> Read()
    {
        var textures = ContentTables.Read("HomeTextureTable", row => row["Id"].Int, row => row["Type"].Int);
        return ContentTables.Read("HousingItems", row => row["Id"].Int, row => textures.TryGetValue(row["TextureId"].Int, out var part) ? part : (int?)null);
    }
}
