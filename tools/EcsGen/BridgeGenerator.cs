/*
 * Writes service classes for those rows of registry.json that have a family, all into one source
 * file. Write first finds the component that a row is about, then picks the shape of the class by
 * the row's base. It works only in the project that declares IAttrFilter; where that type is
 * unknown, the comparison of assemblies fails and nothing is written. Generators don't see each
 * other's output, so to them these classes exist as types only in projects that reference this
 * one.
 */
using System.Text.Json;
using Microsoft.CodeAnalysis;

namespace EcsGen;

/// <summary>
/// Writes the services of registry.json that belong to a family: they take attributes into components, or clear components.
/// A class written here may be continued elsewhere with what it does besides.
/// </summary>
[Generator]
public sealed class BridgeGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context) =>
        context.RegisterSourceOutput(context.SchemaFile("registry.json").Combine(context.CompilationProvider), static (output, input) =>
        {
            if (input.Left == null)
                return;
            var types = new KnownTypes(input.Right);
            // Only the project that has the bases has the services.
            if (!SymbolEqualityComparer.Default.Equals(types.Find("IAttrFilter")?.ContainingAssembly, input.Right.Assembly))
                return;
            var text = new Source(Source.Header).Line("using Orvex.ZGame.DI;").Line("using Orvex.ZGame.Pure;").Line("using Zproto;").Line()
                .Line("namespace Orvex.ZGame;").Line();
            foreach (var row in JsonDocument.Parse(input.Left).RootElement.GetProperty("services").EnumerateArray())
                if (row.TryGetProperty("family", out _))
                    Write(output, text, row, types);
            output.AddSource("AttributeServices.g.cs", text.ToString());
        });

    static void Write(SourceProductionContext output, Source text, JsonElement row, KnownTypes types)
    {
        var name = row.Text("class");
        var family = row.Text("family");
        // A reset service names its component in its first constructor argument, as in "query:C",
        // which gives C. The others have a target such as "C.F", of which the part before the dot
        // counts here. A row without target, or with a component that has no type, is passed over
        // without a report.
        var component = family == "attrReset"
            ? row.GetProperty("constructor")[0].GetString()!.Substring("query:".Length)
            : row.TryGetProperty("target", out var target) ? target.GetString()!.Split('.')[0] : null;
        if (component == null || types.Find(component) is not { } type)
            return;
        var query = $"(IPureEntityQuery<{type.FullName()}> query)";
        // Each entry is an array whose first element is the name of the attribute. Without a list
        // the array is empty, so the branches below that take attributes[0] rely on the row having
        // at least one.
        var attributes = row.TryGetProperty("attributes", out var list) ? list.EnumerateArray().Select(a => "EAttrType." + a[0].GetString()).ToArray() : [];
        switch (row.TryGetProperty("base", out var root) ? root.GetString() : null)
        {
            case "AttrResetServiceBase":
                text.Line("[RegisterService]").Line($"public sealed partial class {name}{query} : AttrResetServiceBase<{type.FullName()}>(query);").Line();
                break;
            // Takes one attribute, the first of the row, whereas the pack converter below hands
            // over all of them.
            case "AttrComponentConverter":
                text.Line("[RegisterService]")
                    .Line($"public sealed partial class {name}{query} : AttrComponentConverter<{ValueOf(type, "IAttrComponent")}, {type.FullName()}>(query)").Line("{")
                    .Line($"public override EAttrType AttrType => {attributes[0]};").Line("}").Line();
                break;
            case "PackAttrComponentConverter":
                text.Line("[RegisterService]")
                    .Line($"public sealed partial class {name}{query}")
                    .Line($"    : PackAttrComponentConverter<{ValueOf(type, "IPackAttrComponent")}, {type.FullName()}>(query)").Line("{")
                    .Line($"public override IEnumerable<EAttrType> AttrTypes => [{string.Join(", ", attributes)}];").Line("}").Line();
                break;
            // Here the base is itself a filter class, and its own base has to be generic: the
            // first type argument there is the type of the value that SetValue receives. For a
            // filter derived from B<long> that is long.
            case { } filter when family == "attrFilter" && types.Find(filter)?.BaseType is { } filterType:
                var value = filterType.TypeArguments[0].FullName();
                var field = row.Text("target").Split('.')[1];
                var member = type.GetMembers(field).FirstOrDefault();
                var fieldType = (member as IFieldSymbol)?.Type ?? (member as IPropertySymbol)?.Type;
                if (fieldType == null)
                    output.Report($"registry.json names {component}.{field}, which does not exist");
                else
                    text.Line("[RegisterService]").Line($"public sealed partial class {name} : {filter}").Line("{")
                        .Line($"public override EAttrType AttrType => {attributes[0]};").Line()
                        .Line($"protected override void SetValue(ZPureEntity entity, {value} value)").Line("{")
                        .Line($"if (!entity.PureComponents.Has<{type.FullName()}>())").Line("return;")
                        .Line($"using var writer = AttrComponentUtil.GetWriter<{type.FullName()}>(entity);")
                        .Line($"writer.Value.{field} = {(fieldType.TypeKind == TypeKind.Enum ? $"({fieldType.FullName()})" : "")}value;")
                        .Line("}").Line("}").Line();
                break;
        }
    }

    /// <summary>
    /// Reads the value type from the generic interface that the component implements: for
    /// IAttrComponent&lt;int&gt; it is int. First throws if the component doesn't implement the
    /// role.
    /// </summary>
    static string ValueOf(INamedTypeSymbol component, string role) =>
        component.AllInterfaces.First(i => i.Name == role).TypeArguments[0].FullName();
}
