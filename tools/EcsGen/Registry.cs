/*
 * Gives the generators shared access to schema files, types and error reports. A schema file is
 * matched by its file name, whatever its folder; without a match the value is null, and the
 * generators then write nothing.
 */
using System.Text.Json;
using Microsoft.CodeAnalysis;

namespace EcsGen;

/// <summary>What the registration generators have in common.</summary>
static class Registry
{
    /// <summary>
    /// The message is passed as the argument of "{0}" and not as the format itself, so braces in
    /// it, as in a proposed JSON row, stay plain text.
    /// </summary>
    static readonly DiagnosticDescriptor problem = new("ECS001", "Registration", "{0}", "Registration", DiagnosticSeverity.Error, true);

    public static void Report(this SourceProductionContext output, string message) =>
        output.ReportDiagnostic(Diagnostic.Create(problem, null, message));

    /// <summary>The class that a row names. Without one nothing is built.</summary>
    public static INamedTypeSymbol? ClassOf(this SourceProductionContext output, KnownTypes types, string kind, string name, string? space = null)
    {
        if (types.Find(name, space) is { } type)
            return type;
        output.Report($"schema/ecs lists the {kind} {name}, which has no class");
        return null;
    }

    /// <summary>A file of schema/ecs that the project hands to the compiler.</summary>
    public static IncrementalValueProvider<string?> SchemaFile(this IncrementalGeneratorInitializationContext context, string name) =>
        context.AdditionalTextsProvider.Where(f => Path.GetFileName(f.Path) == name)
            .Select(static (f, cancel) => f.GetText(cancel)?.ToString()).Collect().Select(static (found, _) => found.FirstOrDefault());

    /// <summary>
    /// The property has to exist, or GetProperty throws; a JSON null becomes an empty string.
    /// </summary>
    public static string Text(this JsonElement row, string name) => row.GetProperty(name).GetString() ?? "";

    /// <summary>
    /// The name starts with global::, so it resolves in written code whatever its namespace and
    /// usings are.
    /// </summary>
    public static string FullName(this ITypeSymbol type) => type.ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat);

    /// <summary>
    /// Compares the attribute's class name without namespace, including the ending Attribute.
    /// </summary>
    public static AttributeData? Marked(this ISymbol type, string attribute) =>
        type.GetAttributes().FirstOrDefault(a => a.AttributeClass?.Name == attribute);
}
