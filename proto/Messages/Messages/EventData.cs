/*
 * Adds aliases with a small first letter to the message; each forwards reads and writes, so
 * nothing is stored twice.
 */
using System.Text.Json.Serialization;

namespace Zproto;

/// <summary>As scripts know it.</summary>
public sealed partial class EventData
{
    /// <summary>
    /// Without JsonIgnore the value would show up twice in serialized text, as EventType and as
    /// eventType.
    /// </summary>
    [JsonIgnore] public int eventType { get => EventType; set => EventType = value; }
    [JsonIgnore] public RepeatedField<int> intParams { get => IntParams; set => IntParams = value; }
    [JsonIgnore] public RepeatedField<long> longParams { get => LongParams; set => LongParams = value; }
    [JsonIgnore] public RepeatedField<float> floatParams { get => FloatParams; set => FloatParams = value; }
    [JsonIgnore] public RepeatedField<string> strParams { get => StrParams; set => StrParams = value; }
}
