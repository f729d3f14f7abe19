/*
 * Reads all record schemas when constructed and then answers the generators' questions about
 * types: the full name, whether it is a reference, and the type of a member. The constructor fills
 * the tables of families, places and classes that the other methods only look up, so it has to
 * finish before they are of use. Places are entered in a fixed order in which later ones win:
 * enumerations, those of the protocol, engine types, then the records and unions of each family.
 */
using System.Text.Json;
using System.Text.RegularExpressions;

namespace SchemaGen;

/// <summary>The records of all families, and where the types live that they name.</summary>
sealed partial class RecordSchema
{
    /// <summary>
    /// T is among them so that the parameter of a generic record passes through FullName unchanged.
    /// </summary>
    static readonly string[] own = ["int", "uint", "long", "ulong", "short", "ushort", "byte", "sbyte", "float", "double", "bool", "string", "object", "T"];

    static readonly string[] collections = ["List", "Dictionary"];

    static readonly string[] engineValues = ["Vector2", "Vector3", "Vector4", "Quaternion", "Color", "FixedString128"];

    static readonly string[] engineClasses = ["KeyframeCurve", "ColorGradient", "AnimationClip", "Texture", "ImpulseDefinition"];

    readonly HashSet<string> classes = [.. engineClasses];
    readonly Dictionary<string, string> places = [];

    public RecordSchema(string schema)
    {
        var folder = Path.Combine(schema, "records");
        // Here the first place given for a name is kept; the assignments further down replace it.
        foreach (var (name, place) in EnumFamily.Places(schema))
            places.TryAdd(name, place);
        // Some enumerations of the records are the protocol's, which may have a namesake in the client.
        foreach (var e in Read(Path.Combine(folder, "enums.json")).GetProperty("enums").EnumerateArray())
            if (e.TryGetProperty("protocol", out var protocol) && protocol.GetBoolean())
                places[e.GetProperty("name").GetString()!] = e.GetProperty("namespace").GetString()!;
        foreach (var name in engineValues.Concat(engineClasses))
            places[name] = "VeltEngine";

        // Ordinal order gives the same outcome on all machines, which matters when two families
        // use one name, since the later place wins.
        foreach (var path in Directory.EnumerateFiles(folder, "*.json").Order(StringComparer.Ordinal))
        {
            var family = Path.GetFileNameWithoutExtension(path);
            if (family == "enums")
                continue;
            var json = Read(path);
            var notStored = json.TryGetProperty("notStored", out var names) ? names.EnumerateArray().Select(n => n.GetString()!).ToHashSet() : [];
            var records = json.GetProperty("records").EnumerateArray().Select(r => new StoredRecord(r)).Select(r => r with { IsPlain = notStored.Contains(r.Name) }).ToArray();
            var unions = json.GetProperty("unions").EnumerateArray().Select(Union).ToArray();
            var links = json.TryGetProperty("links", out var l) ? l.EnumerateArray().Select(StoredLink.Read).ToArray() : [];
            // Those that hold what another project makes are left to it.
            var plain = json.TryGetProperty("plain", out var p)
                ? p.EnumerateArray().Select(r => new StoredRecord(r) { IsPlain = true }).Where(r => r.Members.All(m => m.Type != "ZPathWayItem")).ToArray() : [];
            records = [.. records, .. plain];
            Families.Add(family, (records, unions, links));
            // Type parameters are cut off because FullName looks up each name in a type
            // separately.
            foreach (var record in records)
                places[record.SimpleName] = record.Namespace;
            foreach (var union in unions)
                places[union.Base] = union.Namespace;
            classes.UnionWith(records.Where(r => r.Kind == "class").Select(r => r.Name));
            classes.UnionWith(unions.Select(u => u.Base));
        }
    }

    public Dictionary<string, (StoredRecord[] Records, StoredUnion[] Unions, StoredLink[] Links)> Families { get; } = [];

    /// <summary>The type as C# writes it anywhere.</summary>
    public string FullName(string type) => Names().Replace(type, match => match.Value switch
    {
        _ when own.Contains(match.Value) => match.Value,
        _ when collections.Contains(match.Value) => "global::System.Collections.Generic." + match.Value,
        "ArraySegment" => "global::System.ArraySegment",
        // It names a class of the authoring tools, which only its text can stand for.
        "Type" => "string",
        var name when places.TryGetValue(name, out var place) => $"global::{place}.{name}",
        var name => throw new InvalidDataException($"no schema says where the type {name} is"),
    });

    /// <summary>
    /// Structs and enumerations come out false, and Field in RecordFamily then writes them without
    /// a question mark.
    /// </summary>
    public bool IsReference(string type) =>
        type.EndsWith(']') || type.StartsWith("List<", StringComparison.Ordinal) || type.StartsWith("Dictionary<", StringComparison.Ordinal)
        || type is "string" or "object" or "Type" or "T" || classes.Contains(type);

    /// <summary>
    /// Searches the record's own members, not those of its base, and throws when the record or the
    /// member is not found.
    /// </summary>
    public string MemberType(string record, string member) =>
        Families.Values.SelectMany(f => f.Records).First(r => r.Name == record).Members.First(m => m.Name == member).Type;

    /// <summary>
    /// The namespace has to be present but may be null, which selects the open one. A tag is a pair
    /// of number and type name, such as [3, "Name"].
    /// </summary>
    static StoredUnion Union(JsonElement json) => new(
        json.GetProperty("base").GetString()!,
        json.GetProperty("namespace").GetString() ?? EnumFamily.OpenNamespace,
        [.. json.GetProperty("tags").EnumerateArray().Select(t => (t[0].GetInt32(), t[1].GetString()!))]);

    static JsonElement Read(string path)
    {
        // The document is disposed on return, while records keep their element and read defaults
        // from it later, so they need a clone that outlives it.
        using var json = JsonDocument.Parse(File.ReadAllBytes(path));
        return json.RootElement.Clone();
    }

    /// <summary>
    /// Matches names and leaves brackets and commas in place: Dictionary&lt;int, Vector3[]&gt; has
    /// three matches, of which int stays as it is and the other two get their namespaces.
    /// </summary>
    [GeneratedRegex(@"[A-Za-z_][\w.]*")]
    private static partial Regex Names();
}
