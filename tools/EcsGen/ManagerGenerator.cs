using System.Text.Json;
using Microsoft.CodeAnalysis;

namespace EcsGen;

/// <summary>
/// Registers the game's managers and the flows of scene changes in the order of registry.json, and fills the pools of pools.json.
/// Classes that do not exist yet are left out.
/// </summary>
[Generator]
public sealed class ManagerGenerator : IIncrementalGenerator
{
    const string Layer = "DAraz";

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var input = context.SchemaFile("registry.json").Combine(context.SchemaFile("pools.json")).Combine(context.CompilationProvider);
        context.RegisterSourceOutput(input, static (output, input) =>
        {
            var ((registry, pools), compilation) = input;
            if (registry == null || pools == null)
                return;
            var types = new KnownTypes(compilation, Layer);
            output.AddSource("Game.Managers.g.cs", Managers(output, JsonDocument.Parse(registry).RootElement, types));
            output.AddSource("PoolInitialize.Pools.g.cs", Pools(JsonDocument.Parse(pools).RootElement, types, compilation));
        });
    }

    static string Managers(SourceProductionContext output, JsonElement schema, KnownTypes types)
    {
        var missing = new List<string>();
        var text = new Source(Source.Header).Line("namespace Orvex.Core;").Line().Line("partial class Game").Line("{")
            .Line("partial void registerListed()").Line("{");
        var managers = schema.GetProperty("managers").EnumerateArray().ToList();
        foreach (var manager in managers.SkipLast(1))
            Register(manager);
        foreach (var flow in schema.GetProperty("workFlows").EnumerateArray())
            if (types.Find(flow.GetString()!) is { } type)
                text.Line($"registerDI({type.FullName()}.BuildFromContainer);");
        // The last manager replaces the scope of a scene, which all others still use while they enter the next.
        Register(managers[^1]);
        return text.Line("}").Line()
            .Line("/// <summary>Managers that no class exists for yet.</summary>")
            .Line($"public static readonly string[] Missing = [{string.Join(", ", missing.Select(m => $"\"{m}\""))}];")
            .Line("}").ToString();

        void Register(JsonElement manager)
        {
            if (types.Find(manager.Text("class")) is not { } type)
            {
                missing.Add(manager.Text("class"));
                return;
            }
            foreach (var driver in manager.GetProperty("drivers").EnumerateArray())
                if (type.AllInterfaces.All(i => i.Name != driver.GetString()))
                    output.Report($"the manager {type.Name} has to be an {driver.GetString()}");
            text.Line($"{manager.Text("kind") switch
            {
                "container" => "registerManager",
                "global" => "registerGlobalManager",
                _ => "registerMonoGlobalManager",
            }}<{type.FullName()}>();");
        }
    }

    static string Pools(JsonElement schema, KnownTypes types, Compilation compilation)
    {
        var text = new Source(Source.Header).Line("namespace Orvex.Core;").Line().Line("partial class PoolInitialize").Line("{")
            .Line("static partial void fillListed()").Line("{");
        foreach (var pool in schema.GetProperty("pools").EnumerateArray())
            if (types.Find(pool[0].GetString()!) is { } type && type.AllInterfaces.Any(i => i.Name == "IObjPooled") && compilation.IsSymbolAccessibleWithin(type, compilation.Assembly))
                text.Line($"fill<{type.FullName()}>({pool[1].GetInt32()});");
        return text.Line("}").Line("}").ToString();
    }
}
