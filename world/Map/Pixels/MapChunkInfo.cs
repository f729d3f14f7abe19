using System.Text.Json;

namespace Orvex;

/// <summary>The storeys of a scene by sector, from the lowest up.</summary>
public sealed class MapChunkInfo
{
    readonly Dictionary<int, MultiLayerData[]> sectors = [];

    /// <summary>Null for a text that holds no such table.</summary>
    public static MapChunkInfo? Parse(string text)
    {
        using var json = JsonDocument.Parse(text);
        if (json.RootElement.ValueKind != JsonValueKind.Object)
            return null;
        var info = new MapChunkInfo();
        if (!json.RootElement.TryGetProperty("chunk_infos", out var chunks) || chunks.ValueKind != JsonValueKind.Object)
            return info;
        foreach (var chunk in chunks.EnumerateObject())
            if (chunk.Value.ValueKind == JsonValueKind.Array)
                info.sectors[KeyOf(chunk.Name)] = [.. chunk.Value.EnumerateArray().Select(Read)];
        return info;
    }

    /// <summary>Null where no storey is, or where the sector has none.</summary>
    /// <param name="last">the storey of the place asked for before: people rarely change it</param>
    public int? Find(int sector, float y, int last)
    {
        if (!sectors.TryGetValue(sector, out var storeys) || storeys.Length == 0)
            return null;
        int low = 0, high = storeys.Length - 1;
        for (var i = last >= 0 && last <= high ? last : high / 2; low <= high; i = low + (high - low) / 2)
            switch (storeys[i].TestInLayer(y))
            {
                case 0: return storeys[i].Layer;
                case 1: low = i + 1; break;
                default: high = i - 1; break;
            }
        return null;
    }

    static MultiLayerData Read(JsonElement storey) =>
        new(storey.GetProperty("miny").GetSingle(), storey.GetProperty("maxy").GetSingle(), (int)storey.GetProperty("layer").GetDouble());

    /// <summary>Names are "row_column".</summary>
    static int KeyOf(string name)
    {
        var parts = name.Split('_');
        _ = int.TryParse(parts[0], out var z);
        _ = int.TryParse(parts[1], out var x);
        return PixelMapSet.Key(x, z);
    }
}
