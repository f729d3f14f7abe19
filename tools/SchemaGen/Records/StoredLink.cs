using System.Text.Json;

namespace SchemaGen;

/// <summary>A list of show records, the pools that hold the shared parts of its records, and the kind under which they are filed.</summary>
sealed record StoredLink(string List, string Share, string? Share2, string? Asset)
{
    public static StoredLink Read(JsonElement json) => new(Text(json, "list")!, Text(json, "share")!, Text(json, "share2"), Text(json, "asset"));

    static string? Text(JsonElement json, string name) => json.TryGetProperty(name, out var value) ? value.GetString() : null;
}
