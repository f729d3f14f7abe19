/*
 * Reads a control record whose type is named by its single property, by finding the class that
 * belongs to the name and deserializing the inner object as that class.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Orvex.ZGame;

/// <summary>A control record is written under the name of the component that it drives: { "CamrigFreeLook": { ... } }.</summary>
public sealed class CameraControlConverter : JsonConverter<CameraMovementControlConfigBase>
{
    public override CameraMovementControlConfigBase? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        reader.Read();
        var name = reader.GetString()!;
        // "CamrigFreeLook" becomes Control_C_CamrigFreeLook_Config; the name has to match in case
        // too.
        var kind = typeof(CameraMovementControlConfigBase).Assembly.GetType($"Orvex.ZGame.Control_C_{name}_Config")
            ?? throw new FormatException($"there are no control records for {name}");
        reader.Read();
        var record = (CameraMovementControlConfigBase?)JsonSerializer.Deserialize(ref reader, kind, options);
        // Steps onto the closing brace of the wrapper, where a converter has to stop. A second
        // property would break this.
        reader.Read();
        return record;
    }

    public override void Write(Utf8JsonWriter writer, CameraMovementControlConfigBase value, JsonSerializerOptions options) => throw new NotSupportedException();
}
