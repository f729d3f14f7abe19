/*
 * Reads and writes JSON settings, and turns syntax and type errors into a ContentException that
 * says where in the file they are.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace VeltContent;

/// <summary>Reads content files written by hand: comments and trailing commas are fine, unknown settings are not.</summary>
static class ContentJson
{
    /// <summary>
    /// Enums are accepted by name only, so a number in their place is an error.
    /// </summary>
    static readonly JsonSerializerOptions Settings = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        IncludeFields = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new JsonStringEnumConverter(allowIntegerValues: false) },
    };

    /// <summary>
    /// A file with just "null" passes the parser but gives no object, hence the second check.
    /// </summary>
    public static T Read<T>(string file) => Guard(file, () => JsonSerializer.Deserialize<T>(File.ReadAllBytes(file), Settings)
        ?? throw new ContentException(file, "the file holds nothing"));

    public static string Write<T>(T settings) => JsonSerializer.Serialize(settings, Settings);

    public static JsonElement Parse(string file) => Guard(file, () =>
    {
        using var document = JsonDocument.Parse(File.ReadAllBytes(file), new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        // The clone outlives the document, whose memory is given back on return.
        return document.RootElement.Clone();
    });

    static T Guard<T>(string file, Func<T> read)
    {
        try
        {
            return read();
        }
        catch (JsonException e)
        {
            throw new ContentException($"{file}({e.LineNumber + 1},{e.BytePositionInLine + 1})", e.Message);
        }
    }
}
