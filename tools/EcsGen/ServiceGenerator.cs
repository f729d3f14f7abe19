/*
 * Writes three sources from registry.json: the registration of services and entity queries, that
 * of message brokers, and the properties of the script bridge. Services and messages go through
 * Listed, which compares rows and marked types in both directions and returns the accepted pairs
 * in the order of the rows. The services found are then used again to check the queries that their
 * constructors ask for. All this happens only in the project that declares LuaBridgeService, a
 * class that must exist without the part written here, as a generator doesn't see its own output.
 */
using System.Text.Json;
using Microsoft.CodeAnalysis;

namespace EcsGen;

/// <summary>
/// Registers the game's services, entity queries and message channels in the order of registry.json, and writes the bridge to scripts. What is marked and not
/// listed there is an error, and so is what is listed and has no class.
/// </summary>
[Generator]
public sealed class ServiceGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context) =>
        context.RegisterSourceOutput(context.SchemaFile("registry.json").Combine(context.CompilationProvider), static (output, input) =>
        {
            if (input.Left == null)
                return;
            var types = new KnownTypes(input.Right);
            // Only the project that has the bridge sees all services.
            if (!SymbolEqualityComparer.Default.Equals(types.Find("LuaBridgeService")?.ContainingAssembly, input.Right.Assembly))
                return;
            var schema = JsonDocument.Parse(input.Left).RootElement;
            output.AddSource("GameScopeSetup__Generated__Services.g.cs", Services(output, schema, types));
            output.AddSource("GameScopeSetup__Generated__MessageBrokers.g.cs", Messages(output, schema, types));
            output.AddSource("LuaBridgeService.g.cs", ScriptBridge(output, schema, types));
        });

    static string Services(SourceProductionContext output, JsonElement schema, KnownTypes types)
    {
        var text = Begin("Services").Line("public static void RegisterServices(IContainerBuilder builder)").Line("{");
        var services = Listed(output, schema.GetProperty("services"), "service", "class", "RegisterServiceAttribute", types);
        foreach (var (row, type) in services)
        {
            // Listed returns only marked types, so the attribute is there. An Order that isn't set
            // counts as 0, and so does a missing sortOrder: two omissions agree, while Order = 10
            // needs a sortOrder of 10. A difference is reported, but the order of the calls still
            // follows the rows.
            var order = type.Marked("RegisterServiceAttribute")!.NamedArguments.FirstOrDefault(a => a.Key == "Order").Value.Value ?? 0;
            if ((int)order != (row.TryGetProperty("sortOrder", out var listed) ? listed.GetInt32() : 0))
                output.Report($"the service {type.Name} has the order {order}, registry.json says otherwise");
            text.Line($"builder.RegisterEntryPoint<{type.FullName()}>();");
        }
        // These are named by their interface and need no mark, so they don't go through Listed.
        foreach (var row in schema.GetProperty("lazyServices").EnumerateArray())
            if (output.ClassOf(types, "service", row.Text("interface")) is { } type)
                text.Line($"builder.RegisterLazy<{type.FullName()}>(Lifetime.Singleton);");
        text.Line("}").Line();

        text.Line("public static void RegisterEntityQueries(IContainerBuilder builder)").Line("{");
        var queries = new HashSet<string>();
        foreach (var row in schema.GetProperty("queries").EnumerateArray())
        {
            // The sequence is evaluated when Join walks it, and only once, so a component without
            // class is reported a single time. Its place in the list of type arguments stays
            // empty, but the error already stops the build.
            var components = row.EnumerateArray().Select(name => output.ClassOf(types, "component", name.GetString()!)?.FullName());
            var query = $"ZPureEntityQuery<{string.Join(", ", components)}>";
            queries.Add(query);
            text.Line($"builder.Register(typeof({query}), Lifetime.Singleton).AsInterfaces();");
        }
        // Queries are compared as text, so the order of the components matters: a constructor that
        // takes IPureEntityQuery<B, A> isn't served by a row with A and B. Each instance
        // constructor of a listed service is checked.
        foreach (var (_, type) in services)
            foreach (var parameter in type.InstanceConstructors.SelectMany(c => c.Parameters))
                if (parameter.Type is INamedTypeSymbol { Name: "IPureEntityQuery", TypeArguments.Length: > 0 } asked
                    && !queries.Contains($"ZPureEntityQuery<{string.Join(", ", asked.TypeArguments.Select(a => a.FullName()))}>"))
                    output.Report($"{type.Name} takes an entity query that registry.json does not list: {asked.ToDisplayString()}");
        return text.Line("}").Line("}").ToString();
    }

    static string Messages(SourceProductionContext output, JsonElement schema, KnownTypes types)
    {
        var text = Begin("MessageBrokers").Line("public static void RegisterMessageBrokers(IContainerBuilder builder, TiderunOptions options)").Line("{");
        foreach (var (_, type) in Listed(output, schema.GetProperty("messages"), "message", "name", "RegisterMessageBrokerAttribute", types))
            text.Line($"builder.RegisterBroker<{type.FullName()}>(options);");
        return text.Line("}").Line("}").ToString();
    }

    /// <summary>One property for each service that is exported and has a class.</summary>
    static string ScriptBridge(SourceProductionContext output, JsonElement schema, KnownTypes types)
    {
        const string mark = "ExportServiceToLuaAttribute";
        // Keyed by the name given in the attribute, which has to be unique, since ToDictionary
        // throws on a second one.
        var exported = types.All.Where(type => type.Marked(mark) != null).ToDictionary(type => (string)type.Marked(mark)!.ConstructorArguments[0].Value!);
        var properties = new List<string>();
        // The order of the tests matters. Remove comes before the lookup of the class, so a listed
        // service whose class is unknown gets no property but isn't reported below as unlisted
        // either. It also keeps a repeated name from giving a second property.
        foreach (var row in schema.GetProperty("scriptServices").EnumerateArray())
            if (exported.TryGetValue(row.Text("name"), out var type) && exported.Remove(row.Text("name")) && types.Find(row.Text("class")) != null)
                properties.Add($"{type.FullName()} {row.Text("name")} {{ get; set; }}");
        // What is left in the dictionary was matched by no row.
        foreach (var type in exported.Values)
            output.Report($"{type.ToDisplayString()} is exported to scripts but not listed in registry.json");

        var text = new Source(Source.Header).Line("using VeltEngine.Container;").Line().Line("namespace Orvex.ZGame.Pure;").Line()
            .Line("partial interface ILuaBridgeService").Line("{");
        // The same declarations go into both types, so the class always implements what the
        // interface asks for. In the class each one gets the Inject attribute, and null! quiets
        // the nullable warning until the container sets it.
        foreach (var property in properties)
            text.Line(property);
        text.Line("}").Line().Line("partial class LuaBridgeService").Line("{");
        foreach (var property in properties)
            text.Line($"[Inject] public {property} = null!;");
        return text.Line("}").ToString();
    }

    static List<(JsonElement Row, INamedTypeSymbol Type)> Listed(SourceProductionContext output, JsonElement rows, string kind, string name, string mark, KnownTypes types)
    {
        var found = new List<(JsonElement, INamedTypeSymbol)>();
        var known = new HashSet<ISymbol>(SymbolEqualityComparer.Default);
        foreach (var row in rows.EnumerateArray())
        {
            // A row without class was reported by ClassOf, and one without the mark is reported
            // here; neither is returned. A repeated row fails at known.Add and is dropped
            // silently, so no type is registered twice.
            if (output.ClassOf(types, kind, row.Text(name), row.Text("namespace")) is not { } type)
                continue;
            else if (type.Marked(mark) == null)
                output.Report($"{type.Name} is listed in registry.json but not marked with {mark}");
            else if (known.Add(type))
                found.Add((row, type));
        }
        // The opposite direction: catches types that carry the mark but were not accepted from any
        // row.
        foreach (var type in types.All)
            if (type.Marked(mark) != null && !known.Contains(type))
                output.Report($"{type.ToDisplayString()} is marked with {mark} but not listed in registry.json");
        return found;
    }

    /// <summary>
    /// Leaves the class open after its brace; each caller closes its methods and then the class.
    /// </summary>
    static Source Begin(string what) => new Source(Source.Header)
        .Line("using Orvex.ZGame.Pure;").Line("using Tiderun;").Line("using Tiderun.Container;").Line("using VeltEngine.Container;").Line()
        .Line("namespace Orvex.ZGame.DI;").Line()
        .Line($"public static class GameScopeSetup__Generated__{what}").Line("{");
}
