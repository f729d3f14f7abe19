using System.Text.Json;
using System.Text.Json.Serialization;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>
/// Curves in records are rows of time, value and slopes, or one number: how fast a value approaches its target. A template that
/// starts anew in every frame moves the same way at every frame rate only on such a curve.
/// </summary>
public sealed class CurveConverter : JsonConverter<KeyframeCurve>
{
    /// <summary>Between two keys the exponent grows by the first; at the second nothing is left.</summary>
    const float Step = 0.25f, End = 7;

    public override KeyframeCurve Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        reader.TokenType == JsonTokenType.Number ? Approach(reader.GetSingle())
        : new([.. JsonSerializer.Deserialize<float[][]>(ref reader, options)!.Select(row => new Keyframe { Time = row[0], Value = row[1], InTangent = row.ElementAtOrDefault(2), OutTangent = row.ElementAtOrDefault(3) })]);

    /// <summary>1 - e^(-rate t)</summary>
    public static KeyframeCurve Approach(float rate)
    {
        var keys = new Keyframe[(int)(End / Step) + 1];
        for (var i = 0; i < keys.Length; i++)
        {
            var left = MathF.Exp(-i * Step);
            keys[i] = new() { Time = i * Step / rate, Value = 1 - left, InTangent = left * rate, OutTangent = left * rate };
        }
        keys[^1].Value = 1;
        return new(keys);
    }

    public override void Write(Utf8JsonWriter writer, KeyframeCurve value, JsonSerializerOptions options) => throw new NotSupportedException();
}
