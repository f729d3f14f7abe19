/*
 * Reads the abstract data record as its one concrete class.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Orvex.ZGame;

/// <summary>There is one kind of data record.</summary>
public sealed class CameraDataConverter : JsonConverter<CameraMovementDataConfigBase>
{
    /// <summary>
    /// This converter answers for the base type only, so asking for the concrete class does not
    /// lead back here.
    /// </summary>
    public override CameraMovementDataConfigBase? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        JsonSerializer.Deserialize<Data_P_ZG_CameraMovementDataField_Config>(ref reader, options);

    public override void Write(Utf8JsonWriter writer, CameraMovementDataConfigBase value, JsonSerializerOptions options) => throw new NotSupportedException();
}
