using System.Text.Json;
using VeltEngine;

namespace VeltContent.Lands;

/// <param name="LevelEnds">Metres at which the levels of detail end, for a thing of scale 1.</param>
/// <param name="Height">Metres.</param>
/// <param name="HasFooting">Feet stand on something else than the body walks on.</param>
/// <param name="Tag">Of its collider.</param>
/// <param name="Terrain">The kind of ground that it is to who stands on it; 0 leaves that to the land below.</param>
/// <param name="Turn">Degrees a second about its own axes.</param>
/// <param name="Effects">What rises from it.</param>
sealed record PropSettings(string Address, float[] LevelEnds, float Height, bool HasCollider, bool HasFooting, string Tag, int Terrain, Vector3 Turn, PropEffect[] Effects)
{
    public static PropSettings Read(string file, JsonProperty prop, string address)
    {
        try
        {
            var ends = prop.Value.GetProperty("levelEnds").EnumerateArray().Select(end => end.GetSingle()).ToArray();
            if (ends.Length is < 1 or > 4 || !ends.SequenceEqual(ends.Order()))
                throw new ContentException(file, $"{prop.Name} needs one to four rising distances as levelEnds");
            return new(address, ends, prop.Value.GetProperty("size")[1].GetSingle(), prop.Value.GetProperty("collider").GetBoolean(),
                prop.Value.TryGetProperty("footing", out var footing) && footing.GetBoolean(),
                prop.Value.TryGetProperty("tag", out var tag) ? tag.GetString()! : "",
                prop.Value.TryGetProperty("terrain", out var terrain) ? terrain.GetInt32() : 0,
                prop.Value.TryGetProperty("turn", out var turn) ? ReadVector(turn) : default,
                prop.Value.TryGetProperty("effects", out var effects) ? [.. effects.EnumerateArray().Select(ReadEffect)] : []);
        }
        catch (Exception e) when (e is KeyNotFoundException or InvalidOperationException or FormatException or IndexOutOfRangeException)
        {
            throw new ContentException(file, $"{prop.Name} needs levelEnds, a size of three metres and collider, true or false");
        }
    }

    static PropEffect ReadEffect(JsonElement effect) =>
        new(effect.GetProperty("template").GetString()!, ReadVector(effect.GetProperty("position")), effect.GetProperty("distance").GetUInt16());

    static Vector3 ReadVector(JsonElement numbers) => new(numbers[0].GetSingle(), numbers[1].GetSingle(), numbers[2].GetSingle());
}
