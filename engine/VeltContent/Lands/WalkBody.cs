using System.Text.Json;

namespace VeltContent.Lands;

/// <summary>Who walks: how wide and how high, metres that can be stepped up, degrees that can be climbed, and how deep it is safe to wade.</summary>
sealed record WalkBody(float Radius, float Height, float Step, float Slope, float Wading)
{
    const float PersonHeight = 1.8f, PersonWading = 0.9f;

    /// <summary>By the rules of movement in the content's tables.</summary>
    public static WalkBody Read(string content)
    {
        var rules = ContentJson.Parse(Path.Combine(content, "tables", "GlobalTable.json"));
        return new(Value("NavMeshRadius"), PersonHeight, Value("NavMeshThreshold"), Value("MoveSlopeLimit"), PersonWading);

        float Value(string name) => rules.TryGetProperty(name, out var value) && value.ValueKind == JsonValueKind.Number ? value.GetSingle()
            : throw new ContentException(Path.Combine(content, "tables", "GlobalTable.json"), $"{name} is no number");
    }
}
