using System.Text.Json.Serialization;

namespace ZResource;

/// <summary>Reads the settings without reflection: the first frame waits for them.</summary>
[JsonSerializable(typeof(PlatformConfig))]
sealed partial class PlatformConfigJson : JsonSerializerContext;
