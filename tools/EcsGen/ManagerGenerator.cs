/*
 * Writes the bodies of two partial methods: registerListed of Game from registry.json, and
 * fillListed of PoolInitialize from pools.json. Both files have to be present, or neither body is
 * written. Managers and flows keep the order of the file, except that DIScopeManager moves behind
 * them all. After that the known types are searched for singletons that ask to be driven but are
 * neither listed nor driven elsewhere.
 */
using System.Text.Json;
using Microsoft.CodeAnalysis;

namespace EcsGen;

/// <summary>
/// Registers the game's managers and the flows of scene changes in the order of registry.json, and fills the pools of pools.json. Nobody would
/// drive a singleton that isn't listed.
/// </summary>
[Generator]
public sealed class ManagerGenerator : IIncrementalGenerator
{
    const string Layer = "DAraz";

    /// <summary>It replaces the scope of a scene, which all others still use while they enter the next.</summary>
    const string Last = "DIScopeManager";

    /// <summary>
    /// Only these interfaces make a singleton count as one that must be driven; one that has none
    /// of them is not reported.
    /// </summary>
    static readonly string[] drivers = ["IUpdate", "IPostUpdate", "ILateUpdate"];

    /// <summary>The game itself, and what HudMgr drives.</summary>
    static readonly string[] drivenElsewhere = ["Game", "HudRenderMgr", "HudRender", "HudNumberRender", "HudLayoutCacheMgr"];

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
            output.AddSource("PoolInitialize.Pools.g.cs", Pools(output, JsonDocument.Parse(pools).RootElement, types));
        });
    }

    static string Managers(SourceProductionContext output, JsonElement schema, KnownTypes types)
    {
        var text = new Source(Source.Header).Line("namespace Orvex.Core;").Line().Line("partial class Game").Line("{")
            .Line("partial void registerListed()").Line("{");
        // A lookup keeps the order within each group. So the managers under false are registered
        // as listed, then the flows, and then the one under true, wherever its row stands.
        var managers = schema.GetProperty("managers").EnumerateArray().ToLookup(manager => manager.Text("class") == Last);
        foreach (var manager in managers[false])
            Register(manager);
        foreach (var flow in schema.GetProperty("workFlows").EnumerateArray())
            if (output.ClassOf(types, "flow", flow.GetString()!) is { } type)
                text.Line($"registerDI({type.FullName()}.BuildFromContainer);");
        foreach (var manager in managers[true])
            Register(manager);
        // The names are taken from the rows, not from the types found, so a listed manager without
        // class is reported by ClassOf alone.
        ReportUndriven(output, [.. managers.SelectMany(some => some).Select(manager => manager.Text("class")), .. drivenElsewhere], types);
        return text.Line("}").Line("}").ToString();

        void Register(JsonElement manager)
        {
            if (output.ClassOf(types, "manager", manager.Text("class")) is not { } type)
                return;
            // A driver that the class doesn't implement is reported, but the registration is still
            // written. Names are compared without namespace, and inherited interfaces count too.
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

    static void ReportUndriven(SourceProductionContext output, HashSet<string> driven, KnownTypes types)
    {
        // Only types directly derived from ZSingleton are looked at, so a class further down the
        // hierarchy isn't checked.
        foreach (var type in types.All.Where(type => type.BaseType?.Name == "ZSingleton" && !driven.Contains(type.Name)))
        {
            // Collects the driver interfaces in quotes, ready for the JSON row that the report
            // proposes. With the two dollar signs of that string single braces are plain text and
            // double ones insert a value.
            var roles = string.Join(", ", drivers.Where(driver => type.AllInterfaces.Any(i => i.Name == driver)).Select(driver => $"\"{driver}\""));
            if (roles.Length > 0)
                output.Report($$"""nobody drives the singleton {{type.Name}}: schema/ecs/registry.json needs {"class": "{{type.Name}}", "kind": "container", "drivers": ["ILifecycle", {{roles}}]} among its managers""");
        }
    }

    static string Pools(SourceProductionContext output, JsonElement schema, KnownTypes types)
    {
        var text = new Source(Source.Header).Line("namespace Orvex.Core;").Line().Line("partial class PoolInitialize").Line("{")
            .Line("static partial void fillListed()").Line("{");
        // Each row is a pair of class name and whole number, and the number is passed on to fill.
        // The first branch leaves when there is no class, which is what makes type usable in the
        // other two.
        foreach (var pool in schema.GetProperty("pools").EnumerateArray())
            if (output.ClassOf(types, "pooled", pool[0].GetString()!) is not { } type)
                continue;
            else if (type.AllInterfaces.Any(i => i.Name == "IObjPooled"))
                text.Line($"fill<{type.FullName()}>({pool[1].GetInt32()});");
            else
                output.Report($"pools.json lists {type.Name}, which is no IObjPooled");
        return text.Line("}").Line("}").ToString();
    }
}
