using System.Text.Json.Serialization;
using Orvex.Core;

namespace Orvex.Utility;

/// <summary>Reads the conditions that the program brings without reflection: the start waits for them.</summary>
[JsonSourceGenerationOptions(IncludeFields = true)]
[JsonSerializable(typeof(GameDeviceData))]
sealed partial class GameDeviceDataJson : JsonSerializerContext;
