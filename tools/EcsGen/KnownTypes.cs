using Microsoft.CodeAnalysis;

namespace EcsGen;

/// <summary>The types of the layers that use one of the lower ones, by their name without namespace.</summary>
sealed class KnownTypes
{
    public const string Framework = "Orvex.Pure";

    readonly ILookup<string, INamedTypeSymbol> types;

    public KnownTypes(Compilation compilation, string layer = Framework)
    {
        var assemblies = compilation.SourceModule.ReferencedAssemblySymbols
            .Where(a => a.Name == layer || a.Modules.Any(m => m.ReferencedAssemblies.Any(r => r.Name == layer)))
            .Append(compilation.Assembly);
        types = assemblies.SelectMany(a => Under(a.GlobalNamespace)).ToLookup(t => t.Name);
    }

    public IEnumerable<INamedTypeSymbol> All => types.SelectMany(t => t);

    /// <param name="name">a class inside another one is written after it and a dot</param>
    public INamedTypeSymbol? Find(string name, string? space = null)
    {
        var parts = name.Split('.');
        return types[parts[^1]].FirstOrDefault(t =>
            (parts.Length == 1 || t.ContainingType?.Name == parts[^2]) && (space == null || Space(t) == space));
    }

    public static string Space(INamedTypeSymbol type) => type.ContainingNamespace.IsGlobalNamespace ? "" : type.ContainingNamespace.ToDisplayString();

    static IEnumerable<INamedTypeSymbol> Under(INamespaceOrTypeSymbol scope)
    {
        foreach (var member in scope.GetMembers())
        {
            if (member is INamedTypeSymbol type)
                yield return type;
            if (member is INamespaceOrTypeSymbol inner)
                foreach (var t in Under(inner))
                    yield return t;
        }
    }
}
