/*
 * Turns one row of accessors.json into the text of extension methods on a host that carries the
 * component. The constructor reads the row as an array: getter name, setter name, fields and, if
 * present, an object of options. Write appends the getter and then the setter to the given text,
 * and leaves out one whose name is null. Both methods take their test of the host from Condition
 * and their variations from Option, where the value of a row outranks that of its component.
 */
using System.Text.Json;
using Microsoft.CodeAnalysis;

namespace EcsGen;

/// <summary>One row of accessors.json: a getter, a setter or both of one or several fields of a component.</summary>
sealed class Accessor
{
    /// <summary>
    /// FullyQualifiedFormat alone drops the question mark of a nullable reference type; with this
    /// option a field of type string? keeps it in the written signature.
    /// </summary>
    static readonly SymbolDisplayFormat withNull =
        SymbolDisplayFormat.FullyQualifiedFormat.AddMiscellaneousOptions(SymbolDisplayMiscellaneousOptions.IncludeNullableReferenceTypeModifier);

    readonly JsonElement component, row;
    readonly string type, host;
    readonly (string Name, string Type)[] fields;

    public Accessor(SourceProductionContext output, INamedTypeSymbol type, JsonElement component, JsonElement row)
    {
        (this.component, this.row, this.type) = (component, row, type.FullName());
        host = Option("host") ?? "ZEntity";
        // With * or & the row means the whole component and has no fields. Otherwise "A,B" gives
        // two pairs of name and type; the parts aren't trimmed, so a space would count as part of
        // a name.
        fields = row[2].GetString() is "*" or "&" ? []
            : [.. row[2].GetString()!.Split(',').Select(name => (name, TypeOf(output, type, name)))];
    }

    /// <summary>
    /// Only the presence of the option counts, not its value. The same goes for guard and positive.
    /// </summary>
    string Host => host + (Option("nullable") != null ? "?" : "");

    /// <summary>When the host has the component and is of the right class; null if every host is.</summary>
    string? Condition
    {
        get
        {
            var parts = new List<string>();
            if (Option("only") is { } only)
                parts.Add($"host is {only}");
            if (Option("except") is { } except)
                parts.Add($"host is not {except}");
            // The form with ?. yields a bool?, hence the comparison with true, which makes a null
            // host fail. Since that covers null already, the plain null check is added only
            // without guard.
            if (Option("guard") != null)
                parts.Add(Option("nullable") != null ? $"host?.PureComponents.Has<{type}>() == true" : $"host.PureComponents.Has<{type}>()");
            else if (Option("nullable") != null)
                parts.Add("host != null");
            return parts.Count == 0 ? null : string.Join(" && ", parts);
        }
    }

    public void Write(Source text)
    {
        if (row[0].GetString() is { } getter)
            WriteGetter(text, getter);
        if (row[1].GetString() is { } setter)
            WriteSetter(text, setter);
    }

    void WriteGetter(Source text, string name)
    {
        var value = $"host.PureComponents.Get<{type}>()";
        if (fields.Length > 1)
        {
            // A ref local can't fall back to default, so a getter with a condition copies the
            // component or takes a default one. Without a condition it reads in place and spares
            // the copy. Either way each out parameter gets assigned.
            text.Line($"public static void {name}(this {Host} host, {string.Join(", ", fields.Select(f => $"out {f.Type} {Parameter(f.Name)}"))})").Line("{")
                .Line(Condition is { } holds ? $"var component = {holds} ? {value} : default;" : $"ref readonly var component = ref {value};");
            foreach (var (field, _) in fields)
                text.Line($"{Parameter(field)} = component.{field};");
            text.Line("}").Line();
            return;
        }
        if (row[2].GetString() == "&")
        {
            text.Line($"public static ref readonly {type} {name}(this {Host} host) => ref {value};").Line();
            return;
        }
        var result = fields.Length == 0 ? type : fields[0].Type;
        if (fields.Length == 1)
            value += "." + fields[0].Name;
        if (Option("positive") != null)
            (result, value) = ("bool", value + " > 0");
        // The cast to a nullable type makes default mean null, so a host that fails the condition
        // gives null instead of a zero value, unless the row names another one as absent.
        if (Option("as") is { } known)
            (result, value) = (known + "?", $"({known}?){value}");
        text.Line($"public static {result} {name}(this {Host} host) => {(Condition is { } has ? $"{has} ? {value} : {Option("absent") ?? "default"}" : value)};").Line();
        // Adds an overload for the class that holds the host in a property: it calls the method
        // above on that property, and a null on the way gives default.
        if (Option("through") is { } other)
            text.Line($"public static {result} {name}(this {Other(other)}? host) => host?.{other} is {{ }} other ? other.{name}() : default;").Line();
    }

    void WriteSetter(Source text, string name)
    {
        // A single field is passed as value, several under their own names with a small first
        // letter, and the assignments below have to use the same names.
        var parameters = fields.Length == 1
            ? $"{(Option("as") is { } known ? known + "?" : fields[0].Type)} value"
            : string.Join(", ", fields.Select(f => $"{f.Type} {Parameter(f.Name)}"));
        text.Line($"public static void {name}(this {Host} host, {parameters})").Line("{");
        if (Condition is { } has)
            text.Line($"if (!({has}))").Line("    return;");
        // One writer serves all fields and is disposed when the written method ends, thus after
        // the last assignment.
        text.Line($"using var writer = host.PureComponents.Write<{type}>(WriteNotify.{Option("write") ?? "Delay"});");
        foreach (var (field, _) in fields)
            text.Line($"writer.Value.{field} = {(fields.Length == 1 ? "value" : Parameter(field))};");
        text.Line("}").Line();
        if (Option("through") is { } other)
            text.Line($"public static void {name}(this {Other(other)}? host, {parameters}) => host?.{other}?.{name}({(fields.Length == 1 ? "value" : string.Join(", ", fields.Select(f => Parameter(f.Name))))});").Line();
    }

    /// <summary>The class that reaches the host by this property.</summary>
    static string Other(string property) => property == "Model" ? "ZEntity" : "ZModel";

    static string Parameter(string field) => char.ToLowerInvariant(field[0]) + field.Substring(1);

    static string TypeOf(SourceProductionContext output, INamedTypeSymbol component, string field)
    {
        var member = component.GetMembers(field).FirstOrDefault();
        var type = (member as IFieldSymbol)?.Type ?? (member as IPropertySymbol)?.Type;
        // GetMembers sees only what the component declares itself. An unknown field is reported
        // and then typed as object, so the remaining rows are still processed.
        if (type == null)
            output.Report($"accessors.json names {component.Name}.{field}, which does not exist");
        // A value that may be missing is there once it is set.
        if (type is INamedTypeSymbol { ConstructedFrom.SpecialType: SpecialType.System_Nullable_T } optional)
            type = optional.TypeArguments[0];
        return type?.ToDisplayString(withNull) ?? "object";
    }

    /// <summary>That of the row, or else of its component.</summary>
    string? Option(string name) =>
        row.GetArrayLength() > 3 && row[3].TryGetProperty(name, out var own) ? own.ToString()
        : component.TryGetProperty(name, out var shared) ? shared.ToString() : null;
}
