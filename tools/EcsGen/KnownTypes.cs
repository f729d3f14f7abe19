using Microsoft.CodeAnalysis;

namespace EcsGen;

/// <summary>The types of the layers that use one of the lower ones, by their name without namespace.</summary>
sealed class KnownTypes
{
    public const string Framework = "Orvex.Pure";

    readonly ILookup<string, INamedTypeSymbol> types;

    public KnownTypes(Compilation compilation, string layer = Framework)
    {
        types = Above(layer, compilation.SourceModule.ReferencedAssemblySymbols)
            .Append(compilation.Assembly).SelectMany(a => Under(a.GlobalNamespace)).ToLookup(t => t.Name);
    }

    /// <summary>The layer and all that use it, also those that do so through others only.</summary>
    static IEnumerable<IAssemblySymbol> Above(string layer, IEnumerable<IAssemblySymbol> assemblies)
    {
        var names = new HashSet<string> { layer };
        var rest = assemblies.ToLookup(a => a.Name == layer);
        var found = rest[true].ToList();
        for (var left = rest[false].ToList(); ;)
        {
            var next = left.Where(a => a.Modules.Any(m => m.ReferencedAssemblies.Any(r => names.Contains(r.Name)))).ToList();
            if (next.Count == 0)
                return found;
            found.AddRange(next);
            names.UnionWith(next.Select(a => a.Name));
            left.RemoveAll(next.Contains);
        }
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
