using System.Text.Json;

namespace SchemaGen;

/// <summary>A record of a stored asset with its members in stored order, those of its base not repeated.</summary>
sealed record StoredRecord(JsonElement Json)
{
    public string Name { get; } = Json.GetProperty("name").GetString()!;
    public string Namespace { get; } = Json.GetProperty("namespace").GetString() ?? EnumFamily.OpenNamespace;
    public string Kind { get; } = Text(Json, "kind") ?? "class";

    /// <summary>A class that is made while the client runs, and never stored.</summary>
    public bool IsPlain { get; init; }

    public string? Base { get; } = Text(Json, "base");
    public string? TypeName { get; } = Text(Json, "typeName");
    public bool IsAbstract { get; } = Flag(Json, "abstract");
    public bool IsTracked { get; } = Flag(Json, "tracked");
    public bool IsCloned { get; } = Flag(Json, "cloned");
    public bool HasValueEquality { get; } = Flag(Json, "valueEquality");
    public bool IsOverlay { get; } = Json.TryGetProperty("overlay", out _);
    public (string Name, string Type)[] Members { get; } = Pairs(Json, "members");
    public (string Name, string Type)[] Ignored { get; } = Pairs(Json, "ignored");
    public string[] Properties { get; } = Texts(Json, "properties");
    public string[] ReadOnly { get; } = Texts(Json, "readOnly");
    public string[] NeverNull { get; } = Texts(Json, "neverNull");

    /// <summary>The name without type parameters.</summary>
    public string SimpleName => Name.Split('<')[0];

    public JsonElement? Default(string member) =>
        Json.TryGetProperty("defaults", out var defaults) && (defaults.TryGetProperty(member, out var value) || defaults.TryGetProperty("*", out value)) ? value : null;

    /// <summary>Whether the member begins as an object of its own.</summary>
    public bool IsNew(string member) => Default(member) is { ValueKind: JsonValueKind.String } value && value.GetString() == "new";

    /// <summary>The enumeration whose numbers an integer member holds.</summary>
    public string? Holds(string member) => Json.TryGetProperty("holds", out var holds) ? Text(holds, member) : null;

    static string? Text(JsonElement json, string name) => json.TryGetProperty(name, out var value) ? value.GetString() : null;

    static bool Flag(JsonElement json, string name) => json.TryGetProperty(name, out var value) && value.GetBoolean();

    static string[] Texts(JsonElement json, string name) =>
        json.TryGetProperty(name, out var values) ? [.. values.EnumerateArray().Select(v => v.GetString()!)] : [];

    static (string, string)[] Pairs(JsonElement json, string name) =>
        json.TryGetProperty(name, out var pairs) ? [.. pairs.EnumerateArray().Select(p => (p[0].GetString()!, p[1].GetString()!))] : [];
}
