using System.Reflection;
using System.Reflection.Metadata;
using System.Runtime.Loader;

namespace Orvex.Utility;

/// <summary>The public types of the program by name. Names come from the metadata: asking an assembly for its types would load them all.</summary>
public sealed class TypeCatalog
{
    readonly Dictionary<string, Assembly> homes = new(8192);

    /// <param name="roots">The program's parts; what they refer to is searched too.</param>
    public TypeCatalog(params IEnumerable<Assembly> roots)
    {
        var found = new Dictionary<string, Assembly>();
        var open = new Stack<Assembly>(roots.Where(IsOurs));
        while (open.TryPop(out var assembly))
            if (found.TryAdd(assembly.GetName().Name!, assembly))
                foreach (var reference in assembly.GetReferencedAssemblies())
                    if (IsOurs(reference.Name!) && !found.ContainsKey(reference.Name!))
                        open.Push(AssemblyLoadContext.GetLoadContext(assembly)!.LoadFromAssemblyName(reference));
        foreach (var assembly in found.Values.Append(typeof(object).Assembly))
            AddNames(assembly);
    }

    /// <param name="name">With its namespace; a nested type stands behind "+".</param>
    public Type? Find(string name)
    {
        var nested = name.IndexOf('+');
        return homes.TryGetValue(nested < 0 ? name : name[..nested], out var home) && home.GetType(name) is { IsVisible: true } type ? type : null;
    }

    unsafe void AddNames(Assembly assembly)
    {
        if (!assembly.TryGetRawMetadata(out var start, out var length))
            return;
        var metadata = new MetadataReader(start, length);
        foreach (var handle in metadata.TypeDefinitions)
        {
            var type = metadata.GetTypeDefinition(handle);
            if ((type.Attributes & TypeAttributes.VisibilityMask) != TypeAttributes.Public)
                continue;
            var name = metadata.GetString(type.Name);
            homes.TryAdd(type.Namespace.IsNil ? name : $"{metadata.GetString(type.Namespace)}.{name}", assembly);
        }
    }

    static bool IsOurs(Assembly assembly) => !assembly.IsDynamic && IsOurs(assembly.GetName().Name!);

    static bool IsOurs(string name) =>
        name is not ("System" or "netstandard" or "mscorlib") && !name.StartsWith("System.", StringComparison.Ordinal) && !name.StartsWith("Microsoft.", StringComparison.Ordinal);
}
