using System.Text.Json;
using System.Text.Json.Serialization;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Reads trees as people write them: { "variables": { "enemy": "long" }, "root": { "is": "Sequence", "children": [ { "is": "ClickSlot", "SlotId": 1 } ] } }.</summary>
public sealed class TreeConverter : JsonConverter<TreeData>
{
    public override TreeData Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => new TreeReader().Read(JsonElement.ParseValue(ref reader));

    public override void Write(Utf8JsonWriter writer, TreeData value, JsonSerializerOptions options) => throw new NotSupportedException();
}
