using System.Buffers;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace COM.Corvane.SDK;

/// <summary>Texts of the publisher. Messages lie in each other as texts, and numbers may come as texts too.</summary>
static class PublisherJson
{
    const string Mask = "***";

    /// <summary>Its records are plain fields, in their order.</summary>
    static readonly JsonSerializerOptions options = new()
    {
        IncludeFields = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Skip,
        NumberHandling = JsonNumberHandling.AllowReadingFromString,
    };

    static readonly string[] secrets = ["token", "ticket", "password", "verifyCode", "secret", "signature"];
    static readonly SearchValues<string> anySecret = SearchValues.Create(secrets, StringComparison.OrdinalIgnoreCase);

    public static string Write<T>(T value) => JsonSerializer.Serialize(value, options);

    /// <exception cref="JsonException">The text is something else.</exception>
    public static T? Read<T>(string json) => JsonSerializer.Deserialize<T>(json, options);

    public static T? Read<T>(JsonElement json) => json.Deserialize<T>(options);

    /// <exception cref="JsonException">The text is no object.</exception>
    public static JsonObject Parse(string? json) => JsonNode.Parse(json ?? "") as JsonObject ?? throw new JsonException("An object was expected.");

    public static bool IsSecret(string name) => name.AsSpan().ContainsAny(anySecret);

    /// <summary>For the log: what would let others sign in or confirm something is left out, however deep it lies.</summary>
    public static string Masked(string? text)
    {
        if (text == null || !IsSecret(text))
            return text ?? "";
        try
        {
            return Masked(JsonNode.Parse(text))?.ToJsonString(options) ?? "";
        }
        catch (JsonException)
        {
            return $"({text.Length} characters)";
        }
    }

    static JsonNode? Masked(JsonNode? node) => node switch
    {
        JsonObject members => new JsonObject(members.Select(member => KeyValuePair.Create(member.Key, IsSecret(member.Key) && member.Value is JsonValue ? Mask : Masked(member.Value)))),
        JsonArray items => new JsonArray([.. items.Select(Masked)]),
        JsonValue value when value.TryGetValue(out string? text) => Masked(text),
        _ => node?.DeepClone(),
    };
}
