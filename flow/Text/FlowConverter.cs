using System.Text.Json;
using System.Text.Json.Serialization;

namespace Weftwright.Logic;

/// <summary>
/// Reads flows as people write them: { "is": "QJXEPFlow", "variables": { "way": "int" }, "nodes": { "start": { "is": "Start", "endTrans": "end" }, ... } }.
/// </summary>
public sealed class FlowConverter : JsonConverter<IEPFlow>
{
    public override IEPFlow Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        (IEPFlow)new FlowReader(options).Read(JsonElement.ParseValue(ref reader));

    public override void Write(Utf8JsonWriter writer, IEPFlow value, JsonSerializerOptions options) => throw new NotSupportedException();
}
