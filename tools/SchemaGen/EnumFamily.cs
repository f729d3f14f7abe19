/*
 * Turns the definitions of enums.json into one C# source per enumeration. Client, Containers,
 * Platform and Nested each read the whole file, keep the definitions that belong to their project
 * and hand them to Write. The choice rests on the platform flag, the namespace and whether the
 * name has a dot, which marks an enumeration inside another type. Places writes nothing and only
 * reports the namespaces, so its rule for platform enumerations has to agree with the one in
 * Platform.
 */
using System.Text.Json;

namespace SchemaGen;

/// <summary>Enumerations of enums.json. A nested one is written as a member of its partial outer class, in the project of that class.</summary>
static class EnumFamily
{
    /// <summary>The namespace of enumerations that have none of their own: visible from every Orvex namespace.</summary>
    public const string OpenNamespace = "Orvex";

    const string Physics = "ZPhysx";

    /// <summary>
    /// Name keeps its dots, as in "Outer.Inner", and Outer is the C# keyword with which the
    /// enclosing types are declared.
    /// </summary>
    sealed record Definition(string Namespace, string Name, string Underlying, bool Flags, bool Platform, string Outer, (string, long)[] Values);

    public static void Client(string schema, string[] arguments, OutputFolder output) =>
        Write(output, Read(schema).Where(e => !OfLayer(e) && !OfContainers(e) && !e.Name.Contains('.')));

    public static void Containers(string schema, string[] arguments, OutputFolder output) =>
        Write(output, Read(schema).Where(e => OfContainers(e) && !e.Name.Contains('.')));

    /// <summary>
    /// Only flagged enumerations move to VeltEngine; those picked for their physics namespace keep
    /// it.
    /// </summary>
    public static void Platform(string schema, string[] arguments, OutputFolder output) =>
        Write(output, Read(schema).Where(OfLayer).Select(e => e.Platform ? e with { Namespace = "VeltEngine" } : e));

    /// <summary>Arguments are outer classes, "Outer" or "Outer@Namespace" where the schema leaves the namespace open.</summary>
    public static void Nested(string schema, string[] arguments, OutputFolder output)
    {
        // The key is the text before the first dot, so "A.B.C" is found under A. The lookup is
        // filled at once, and one reading serves all arguments.
        var all = Read(schema).Where(e => e.Name.Contains('.')).ToLookup(e => e.Name[..e.Name.IndexOf('.')]);
        foreach (var argument in arguments)
        {
            var parts = argument.Split('@');
            // A lookup returns an empty sequence for an unknown key, so a misspelt class would
            // otherwise generate nothing without a word.
            if (!all.Contains(parts[0]))
                throw new InvalidOperationException($"enums.json has no enumeration inside {parts[0]}");
            Write(output, all[parts[0]].Select(e => parts.Length > 1 ? e with { Namespace = parts[1] } : e));
        }
    }

    /// <summary>The namespace that each enumeration is generated in.</summary>
    public static IEnumerable<(string Name, string Namespace)> Places(string schema) =>
        Read(schema).Select(e => (e.Name, e.Platform ? "VeltEngine" : e.Namespace));

    static bool OfLayer(Definition e) => e.Platform || e.Namespace == Physics && e.Name != "ConcreteType";

    /// <summary>The containers' assembly lies below the one that holds the client's enumerations, and keeps its own.</summary>
    static bool OfContainers(Definition e) => e.Namespace.Split('.')[0] == "DAraz";

    static IEnumerable<Definition> Read(string schema)
    {
        // The file stays open while the caller enumerates; the definitions hold copied strings and
        // numbers and outlive it. A null namespace becomes Orvex, while an empty one stays empty
        // and means the global namespace.
        using var file = File.OpenRead(Path.Combine(schema, "enums.json"));
        using var json = JsonDocument.Parse(file);
        foreach (var e in json.RootElement.GetProperty("enums").EnumerateArray())
            yield return new(
                e.GetProperty("namespace").GetString() ?? OpenNamespace,
                e.GetProperty("name").GetString()!,
                e.TryGetProperty("underlying", out var type) ? type.GetString()! : "int",
                e.TryGetProperty("flags", out var flags) && flags.GetBoolean(),
                e.TryGetProperty("platform", out var platform) && platform.GetBoolean(),
                e.TryGetProperty("outer", out var outer) ? outer.GetString()! : "class",
                [.. e.GetProperty("values").EnumerateArray().Select(v => (v[0].GetString()!, v[1].GetInt64()))]);
    }

    static void Write(OutputFolder output, IEnumerable<Definition> definitions)
    {
        foreach (var e in definitions)
        {
            var source = new Source();
            if (e.Namespace != "")
                source.Line($"namespace {e.Namespace};").Line();
            var names = e.Name.Split('.');
            // "A.B.C" opens partial A and partial B around enum C, and the loop over all three
            // names below closes the three braces.
            foreach (var outer in names[..^1])
                source.Line($"partial {e.Outer} {outer}").Line("{");
            if (e.Flags)
                source.Line("[System.Flags]");
            source.Line($"public enum {names[^1]} : {e.Underlying}").Line("{");
            foreach (var (name, number) in e.Values)
                source.Line($"{Source.Name(name)} = {number},");
            foreach (var _ in names)
                source.Line("}");
            // With an empty namespace the name would start with a dot: ".Color.cs" becomes
            // "Color.cs".
            output.Write($"{e.Namespace}.{e.Name}.cs".TrimStart('.'), source.ToString());
        }
    }
}
