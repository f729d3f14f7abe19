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
            var text = new Writer().Line("using Orvex.ZGame.Pure;").Line("using VeltEngine;").Line().Line("namespace Orvex.ZGame;").Line()
                .Line("partial class EntityAttrExtensions").Line("{");
            foreach (var topic in JsonDocument.Parse(input.Left).RootElement.GetProperty("topics").EnumerateArray())
                foreach (var component in topic.GetProperty("components").EnumerateArray())
                    if (types.Find(component.Text("component")) is { } type)
                        foreach (var row in component.GetProperty("accessors").EnumerateArray())
                            new Accessor(output, type, component, row).Write(text);
                    else
                        output.Report($"accessors.json names {component.Text("component")}, which is no component");
            output.AddSource("EntityAttrExtensions.g.cs", text.Line("}").ToString());
        });
}
