/*
 * Produces one source file of extension methods for each class that the topics of accessors.json
 * name. Topics are grouped by class, each component is looked up among the known types, and an
 * Accessor appends the methods of each row to the text of the group. Without the schema file
 * nothing is written.
 */
using System.Text.Json;
using Microsoft.CodeAnalysis;

namespace EcsGen;

/// <summary>Writes the regular accessors of accessors.json; those with work of their own are written by hand beside them.</summary>
[Generator]
public sealed class AccessorGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context) =>
        context.RegisterSourceOutput(context.SchemaFile("accessors.json").Combine(context.CompilationProvider), static (output, input) =>
        {
            if (input.Left == null)
                return;
            var types = new KnownTypes(input.Right);
            // Topics of the same class have to end up in one text, because the file is named after
            // the class and AddSource refuses a name used before.
            foreach (var topics in JsonDocument.Parse(input.Left).RootElement.GetProperty("topics").EnumerateArray().GroupBy(ClassOf))
            {
                var text = new Source(Source.Header).Line("using Orvex.ZGame.Pure;").Line("using VeltEngine;").Line().Line($"namespace {topics.Key.Namespace};").Line()
                    .Line($"partial class {topics.Key.Name}").Line("{");
                // The else belongs to the test of the type, not to the inner loop: a component
                // without a type is reported once and its rows are skipped.
                foreach (var component in topics.SelectMany(topic => topic.GetProperty("components").EnumerateArray()))
                    if (types.Find(component.Text("component")) is { } type)
                        foreach (var row in component.GetProperty("accessors").EnumerateArray())
                            new Accessor(output, type, component, row).Write(text);
                    else
                        output.Report($"accessors.json names {component.Text("component")}, which is no component");
                output.AddSource($"{topics.Key.Namespace}.{topics.Key.Name}.g.cs", text.Line("}").ToString());
            }
        });

    static (string Namespace, string Name) ClassOf(JsonElement topic) =>
        topic.TryGetProperty("class", out var name) ? (topic.Text("namespace"), name.GetString()!) : ("Orvex.ZGame", "EntityAttrExtensions");
}
