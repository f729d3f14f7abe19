using System.Text.Json;
using System.Text.Json.Serialization;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Clips are named in records as anywhere, also where the name is a key.</summary>
public sealed class ClipNameConverter : JsonConverter<FixedString128>
{
    public override FixedString128 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => reader.GetString()!;

    public override FixedString128 ReadAsPropertyName(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => reader.GetString()!;

    public override void Write(Utf8JsonWriter writer, FixedString128 value, JsonSerializerOptions options) => writer.WriteStringValue(value.ToString());
}
