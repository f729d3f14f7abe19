/*
 * Writes the method that registers archetypes, brokers for component changes and notifiers, in
 * three passes over storages.json. Each pass resolves names through KnownTypes and writes one call
 * for each entry it accepts, in the order of the file. An entry that can't be used is reported and
 * skipped, so one run shows all such problems. The first two passes also go through the known
 * types to find marked ones that the file leaves out.
 */
using System.Text.Json;
using Microsoft.CodeAnalysis;

namespace EcsGen;

/// <summary>
/// Registers all archetypes with their collections, the channels of component changes and the notifiers of the storages.
/// Their order is that of storages.json; what is missing there or here is an error.
/// </summary>
[Generator]
public sealed class ArchetypeGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context) =>
        context.RegisterSourceOutput(context.SchemaFile("storages.json").Combine(context.CompilationProvider), static (output, input) =>
        {
            if (input.Left != null)
                output.AddSource("GameScopeSetup__Generated__PureEntities.g.cs", Write(output, JsonDocument.Parse(input.Left).RootElement, new(input.Right)));
        });

    static string Write(SourceProductionContext output, JsonElement schema, KnownTypes types)
    {
        var text = new Source(Source.Header)
            .Line("using Orvex.ZGame.Pure;").Line("using Tiderun;").Line("using Tiderun.Container;").Line("using VeltEngine.Container;").Line()
            .Line("namespace Orvex.ZGame.DI;").Line()
            .Line("public static partial class GameScopeSetup__Generated__PureEntities").Line("{")
            .Line("public static void RegisterPureEntities(IContainerBuilder builder, TiderunOptions options)").Line("{");

        // Holds the types accepted so far, compared as symbols. It serves the archetypes first and
        // is cleared before the pass over the components, so the order of the passes and their
        // checks matters.
        var listed = new HashSet<ISymbol>(SymbolEqualityComparer.Default);
        foreach (var row in schema.GetProperty("archetypes").EnumerateArray())
        {
            if (types.Find(row.Text("archetype"), row.Text("namespace")) is not { } type)
            {
                output.Report($"the archetype {row.Text("archetype")} has no class");
                continue;
            }
            listed.Add(type);
            // The family picks the class whose RegisterPureEntityType is called: "model" gives
            // ZModelContainerBuilderExtensions. An unknown family falls to ZPureEntity without a
            // report.
            var family = row.Text("family") switch { "entity" => "ZEntity", "model" => "ZModel", "show" => "ZShow", _ => "ZPureEntity" };
            text.Line($"{family}ContainerBuilderExtensions.RegisterPureEntityType<{type.FullName()}>(builder);");
        }
        // Abstract types are exempt, as they are only bases. A type whose row failed the lookup
        // above, say for a wrong namespace, is reported here as well.
        foreach (var type in types.All)
            if (!type.IsAbstract && type.Marked("ZPureComponentStorageTypeAttribute") != null && !listed.Contains(type))
                output.Report($"the archetype {type.Name} is not listed in storages.json");

        listed.Clear();
        foreach (var name in schema.GetProperty("changeBrokers").EnumerateArray())
        {
            // An unknown name and a component without NotifyChangedAttribute share one report,
            // since neither has changes to announce.
            if (types.Find(name.GetString()!) is not { } type || type.Marked("NotifyChangedAttribute") == null)
            {
                output.Report($"storages.json has a channel for changes of {name}, which are not announced");
                continue;
            }
            listed.Add(type);
            text.Line($"builder.RegisterBroker<PureComponentChangedEvent<{type.FullName()}>>(options);");
        }
        foreach (var type in types.All)
            if (type.Marked("NotifyChangedAttribute") != null && !listed.Contains(type))
                output.Report($"storages.json has no channel for changes of {type.Name}");

        // The notifier is found by naming alone: a storage S needs a class S__Notifier in the same
        // place. Only listed storages are looked at here.
        foreach (var name in schema.GetProperty("notifiers").EnumerateArray())
            if (types.Find(name.GetString()!) is { } storage)
                text.Line($"RegisterNotifier<{storage.FullName()}, {storage.FullName()}__Notifier>(builder);");
            else
                output.Report($"the storage {name} has no class");
        return text.Line("}").Line("}").ToString();
    }
}
