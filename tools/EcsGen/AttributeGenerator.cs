/*
 * Writes two overloads of CreateAttr, one for each attribute enum, as a switch from the attribute
 * to a new holder. The schema maps each holder to its attributes, and this is turned round into
 * stacked case labels above one return. Attributes of a holder that is left out reach the default
 * branch and give null.
 */
using System.Text.Json;
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;

namespace EcsGen;

/// <summary>Writes which holder each attribute of the client has, from attributes.json. Holders of types without class are left out.</summary>
[Generator]
public sealed class AttributeGenerator : IIncrementalGenerator
{
    const string Layer = "VeltEngine";

    /// <summary>
    /// These words in a holder's name are part of the language and not found among the known types,
    /// so the lookup has to let them pass.
    /// </summary>
    static readonly HashSet<string> keywords = ["bool", "float", "int", "long", "string"];

    public void Initialize(IncrementalGeneratorInitializationContext context) =>
        context.RegisterSourceOutput(context.SchemaFile("attributes.json").Combine(context.CompilationProvider), static (output, input) =>
        {
            if (input.Left == null)
                return;
            var types = new KnownTypes(input.Right, Layer);
            var schema = JsonDocument.Parse(input.Left).RootElement;
            var text = new Source(Source.Header).Line("using Zproto;").Line().Line("namespace Orvex.ZGame;").Line().Line("partial class ZAttrCreator").Line("{");
            foreach (var (kind, list) in (ReadOnlySpan<(string, string)>)[("EAttrLocalType", "local"), ("EAttrModelType", "model")])
            {
                text.Line("/// <summary>Null if the attribute has no holder of its own.</summary>")
                    .Line($"public static IAttr? CreateAttr({kind} attrType)").Line("{").Line("switch (attrType)").Line("{");
                foreach (var holder in schema.GetProperty(list).EnumerateObject())
                {
                    // The name may be generic, so each word in it is checked: a holder written as
                    // H<int, T> needs the types H and T, while int passes as a keyword. One
                    // unknown word drops the holder with all its attributes, without a report.
                    if (Regex.Matches(holder.Name, @"\w+").Any(name => !keywords.Contains(name.Value) && types.Find(name.Value) == null))
                        continue;
                    foreach (var attribute in holder.Value.EnumerateArray())
                        text.Line($"case {kind}.{attribute.GetString()}:");
                    text.Line($"    return new {holder.Name}();");
                }
                text.Line("default:").Line("    return null;").Line("}").Line("}");
            }
            output.AddSource("ZAttrCreator.Holders.g.cs", text.Line("}").ToString());
        });
}
