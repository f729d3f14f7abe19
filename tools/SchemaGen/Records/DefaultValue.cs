/*
 * Turns a default from the schema into the C# expression that stands after a member's equals sign,
 * choosing first by the kind of JSON and then by the member's type. Write calls itself through
 * Elements for lists and, with member types from RecordSchema, for objects, so nested defaults
 * become nested expressions.
 */
using System.Globalization;
using System.Text.Json;

namespace SchemaGen;

/// <summary>Writes what a member begins with as an expression.</summary>
static class DefaultValue
{
    /// <summary>
    /// The word new is tested before the string type, so it makes an object or an empty list and is
    /// not quoted. Other text is quoted for a string and otherwise names a value of an enumeration.
    /// An array such as [0, 1] for a Vector2 becomes new(0f, 1f).
    /// </summary>
    public static string Write(JsonElement value, string type, RecordSchema schema) => value.ValueKind switch
    {
        JsonValueKind.True => "true",
        JsonValueKind.False => "false",
        JsonValueKind.Number => type == "float" ? Float(value) : value.GetRawText(),
        JsonValueKind.String when value.GetString() == "new" => type.EndsWith(']') ? "[]" : "new()",
        JsonValueKind.String when type == "string" => JsonSerializer.Serialize(value.GetString()),
        JsonValueKind.String => $"{schema.FullName(type)}.{value.GetString()}",
        JsonValueKind.Array when type.EndsWith("[]", StringComparison.Ordinal) => $"[{Elements(value, type[..^2], schema)}]",
        JsonValueKind.Array when type.StartsWith("List<", StringComparison.Ordinal) => $"[{Elements(value, type[5..^1], schema)}]",
        JsonValueKind.Array => $"new({Elements(value, "float", schema)})",
        JsonValueKind.Object when value.TryGetProperty("line", out var line) => $"global::VeltEngine.KeyframeCurve.Linear({Elements(line, "float", schema)})",
        JsonValueKind.Object when value.TryGetProperty("bytes", out var bytes) => $"new({string.Join(", ", bytes.EnumerateArray().Select(b => $"{b.GetInt32()} / 255f"))})",
        JsonValueKind.Object => $"new() {{ {string.Join(", ", value.EnumerateObject().Select(p => $"{p.Name} = {Write(p.Value, schema.MemberType(type, p.Name), schema)}"))} }}",
        _ => throw new InvalidDataException($"{type} cannot begin with {value}"),
    };

    static string Elements(JsonElement values, string type, RecordSchema schema) =>
        string.Join(", ", values.EnumerateArray().Select(v => Write(v, type, schema)));

    /// <summary>
    /// The invariant culture keeps the point in 0.5f where the machine's own culture might write a
    /// comma.
    /// </summary>
    static string Float(JsonElement value) => value.GetSingle().ToString(CultureInfo.InvariantCulture) + "f";
}
