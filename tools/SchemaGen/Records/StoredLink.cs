using System.Text.Json;

namespace SchemaGen;

/// <summary>
/// A list of show records, the class of these, the pools that hold their shared parts, the kind under which they are filed, and the
/// list's name in the asset that authors edit.
/// </summary>
sealed record StoredLink(string List, string Record, string Share, string? Share2, string? Asset, string Accessor)
{
    public static StoredLink Read(JsonElement json) =>
        new(Text(json, "list")!, Text(json, "record")!, Text(json, "share")!, Text(json, "share2"), Text(json, "asset"), Text(json, "accessor") ?? Text(json, "list")!);

    static string? Text(JsonElement json, string name) => json.TryGetProperty(name, out var value) ? value.GetString() : null;
}
