using System.Text.Json;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;

namespace EcsGen;

/// <summary>
/// Registers the game's services, entity queries and message channels in the order of registry.json, and writes the bridge to scripts. A marked class that is not
/// listed there is an error, and so is a listed one without class once its subsystem is named in the property BuiltSubsystems.
/// </summary>
[Generator]
public sealed class ServiceGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var built = context.AnalyzerConfigOptionsProvider.Select(static (options, _) =>
            options.GlobalOptions.TryGetValue("build_property.BuiltSubsystems", out var list) ? list : null);
        var input = context.SchemaFile("registry.json").Combine(context.CompilationProvider).Combine(built);
        context.RegisterSourceOutput(input, static (output, input) =>
        {
            var ((file, compilation), built) = input;
            if (file == null || built == null)
                return;
            var schema = JsonDocument.Parse(file).RootElement;
            var types = new KnownTypes(compilation);
            output.AddSource("GameScopeSetup__Generated__Services.g.cs", Services(output, schema, types, [.. built.Split(' ')]));
            output.AddSource("GameScopeSetup__Generated__MessageBrokers.g.cs", Messages(output, schema, types));
            output.AddSource("LuaBridgeService.g.cs", ScriptBridge(output, schema, types));
        });
    }

    static string Services(SourceProductionContext output, JsonElement schema, KnownTypes types, HashSet<string> builtSubsystems)
    {
        var text = Begin("Services").Line("public static void RegisterServices(IContainerBuilder builder)").Line("{");
        var missing = new List<string>();
        var services = Listed(output, schema.GetProperty("services"), "class", "RegisterServiceAttribute", types, missing);
        foreach (var (row, type) in services)
        {
            var order = type.Marked("RegisterServiceAttribute")!.NamedArguments.FirstOrDefault(a => a.Key == "Order").Value.Value ?? 0;
            if ((int)order != (row.TryGetProperty("sortOrder", out var listed) ? listed.GetInt32() : 0))
                output.Report($"the service {type.Name} has the order {order}, registry.json says otherwise");
            text.Line($"builder.RegisterEntryPoint<{type.FullName()}>();");
        }
        foreach (var row in schema.GetProperty("services").EnumerateArray())
            if (missing.Contains(row.Text("class")) && builtSubsystems.Contains(row.GetProperty("subsystem").ToString()))
                output.Report($"the service {row.Text("class")} of subsystem {row.GetProperty("subsystem")} is missing");
        foreach (var row in schema.GetProperty("lazyServices").EnumerateArray())
            if (types.Find(row.Text("interface")) is { } type)
                text.Line($"builder.RegisterLazy<{type.FullName()}>(Lifetime.Singleton);");
        text.Line("}").Line();

        text.Line("public static void RegisterEntityQueries(IContainerBuilder builder)").Line("{");
        var queries = new HashSet<string>();
        foreach (var row in schema.GetProperty("queries").EnumerateArray())
        {
            var components = row.EnumerateArray().Select(name => types.Find(name.GetString()!)!.FullName());
            var query = $"ZPureEntityQuery<{string.Join(", ", components)}>";
            queries.Add(query);
            text.Line($"builder.Register(typeof({query}), Lifetime.Singleton).AsInterfaces();");
        }
        foreach (var (_, type) in services)
            foreach (var parameter in type.InstanceConstructors.SelectMany(c => c.Parameters))
                if (parameter.Type is INamedTypeSymbol { Name: "IPureEntityQuery", TypeArguments.Length: > 0 } asked
                    && !queries.Contains($"ZPureEntityQuery<{string.Join(", ", asked.TypeArguments.Select(a => a.FullName()))}>"))
                    output.Report($"{type.Name} takes an entity query that registry.json does not list: {asked.ToDisplayString()}");
        text.Line("}").Line();
        return End(text, missing, "services");
    }

    static string Messages(SourceProductionContext output, JsonElement schema, KnownTypes types)
    {
        var text = Begin("MessageBrokers").Line("public static void RegisterMessageBrokers(IContainerBuilder builder, TiderunOptions options)").Line("{");
        var missing = new List<string>();
        foreach (var (_, type) in Listed(output, schema.GetProperty("messages"), "name", "RegisterMessageBrokerAttribute", types, missing))
            text.Line($"builder.RegisterBroker<{type.FullName()}>(options);");
        return End(text.Line("}").Line(), missing, "message types");
    }

    /// <summary>One property for each service that is exported and has a class.</summary>
    static string ScriptBridge(SourceProductionContext output, JsonElement schema, KnownTypes types)
    {
        const string mark = "ExportServiceToLuaAttribute";
        var exported = types.All.Where(type => type.Marked(mark) != null).ToDictionary(type => (string)type.Marked(mark)!.ConstructorArguments[0].Value!);
        var properties = new List<string>();
        foreach (var row in schema.GetProperty("scriptServices").EnumerateArray())
            if (exported.TryGetValue(row.Text("name"), out var type) && exported.Remove(row.Text("name")) && types.Find(row.Text("class")) != null)
                properties.Add($"{type.FullName()} {row.Text("name")} {{ get; set; }}");
        foreach (var type in exported.Values)
            output.Report($"{type.ToDisplayString()} is exported to scripts but not listed in registry.json");

        var text = new Source(Source.Header).Line("using VeltEngine.Container;").Line().Line("namespace Orvex.ZGame.Pure;").Line()
            .Line("partial interface ILuaBridgeService").Line("{");
        foreach (var property in properties)
            text.Line(property);
        text.Line("}").Line().Line("partial class LuaBridgeService").Line("{");
        foreach (var property in properties)
            text.Line($"[Inject] public {property} = null!;");
        return text.Line("}").ToString();
    }

    /// <summary>The rows whose type exists, in their order.</summary>
    static List<(JsonElement Row, INamedTypeSymbol Type)> Listed(
        SourceProductionContext output, JsonElement rows, string name, string mark, KnownTypes types, List<string> missing)
    {
        var found = new List<(JsonElement, INamedTypeSymbol)>();
        var known = new HashSet<ISymbol>(SymbolEqualityComparer.Default);
        foreach (var row in rows.EnumerateArray())
        {
            if (types.Find(row.Text(name), row.Text("namespace")) is not { } type)
                missing.Add(row.Text(name));
            else if (type.Marked(mark) == null)
                output.Report($"{type.Name} is listed in registry.json but not marked with {mark}");
            else if (known.Add(type))
                found.Add((row, type));
        }
        foreach (var type in types.All)
            if (type.Marked(mark) != null && !known.Contains(type))
                output.Report($"{type.ToDisplayString()} is marked with {mark} but not listed in registry.json");
        return found;
    }

    static Source Begin(string what) => new Source(Source.Header)
        .Line("using Orvex.ZGame.Pure;").Line("using Tiderun;").Line("using Tiderun.Container;").Line("using VeltEngine.Container;").Line()
        .Line("namespace Orvex.ZGame.DI;").Line()
        .Line($"public static class GameScopeSetup__Generated__{what}").Line("{");

    static string End(Source text, List<string> missing, string what) => text
        .Line($"/// <summary>The {what} that the game will have and that no class exists for yet.</summary>")
        .Line($"public static readonly string[] Missing = [{string.Join(", ", missing.Select(m => $"\"{m}\""))}];")
        .Line("}").ToString();
}
