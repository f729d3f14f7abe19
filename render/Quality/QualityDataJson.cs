using System.Text.Json.Serialization;

namespace Orvex.Utility.Quality;

/// <summary>Reads and writes the player's record without reflection: the start waits for it.</summary>
[JsonSourceGenerationOptions(IncludeFields = true)]
[JsonSerializable(typeof(QualityData))]
sealed partial class QualityDataJson : JsonSerializerContext;
