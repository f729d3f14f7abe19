using System.Text.Json;

namespace VeltContent.Lands;

/// <param name="LevelEnds">Metres at which the levels of detail end, for a thing of scale 1.</param>
/// <param name="Height">Metres.</param>
/// <param name="Terrain">The kind of ground that it is to who stands on it; 0 leaves that to the land below.</param>
sealed record PropSettings(string Address, float[] LevelEnds, float Height, bool HasCollider, int Terrain)
{
    public static PropSettings Read(string file, JsonProperty prop, string address)
    {
        try
        {
            var ends = prop.Value.GetProperty("levelEnds").EnumerateArray().Select(end => end.GetSingle()).ToArray();
            if (ends.Length is < 1 or > 3 || !ends.SequenceEqual(ends.Order()))
                throw new ContentException(file, $"{prop.Name} needs one to three rising distances as levelEnds");
            return new(address, ends, prop.Value.GetProperty("size")[1].GetSingle(), prop.Value.GetProperty("collider").GetBoolean(),
                prop.Value.TryGetProperty("terrain", out var terrain) ? terrain.GetInt32() : 0);
        }
        catch (Exception e) when (e is KeyNotFoundException or InvalidOperationException or FormatException or IndexOutOfRangeException)
        {
            throw new ContentException(file, $"{prop.Name} needs levelEnds, a size of three metres and collider, true or false");
        }
    }
}
