/*
 * Resolves the class names that content uses to concrete component and data asset types. The first
 * Find scans the assemblies and groups their types by plain name; later calls reuse that lookup
 * and only narrow the candidates by base type and, for a dotted name, by full name.
 */
using System.Reflection;
using VeltEngine;

namespace VeltContent.Addresses;

/// <summary>Classes that content may name: components and data assets of all loaded code.</summary>
sealed class ClassCatalog
{
    /// <summary>
    /// Assemblies without a reference to the engine are dropped before their types are listed,
    /// since they cannot hold a direct subclass of its classes.
    /// </summary>
    readonly Lazy<ILookup<string, Type>> classes = new(() => CodeFolder.Assemblies
        .Where(UsesEngine)
        .SelectMany(TypesOf)
        .Where(type => !type.IsAbstract && (type.IsSubclassOf(typeof(Component)) || type.IsSubclassOf(typeof(DataAsset))))
        .ToLookup(type => type.Name));

    /// <summary>By plain or full name; null for an unknown one.</summary>
    /// <exception cref="InvalidOperationException">Several classes have the name.</exception>
    public Type? Find(string name, Type baseType)
    {
        // "Game.Door" gives "Door". For "Door" alone LastIndexOf returns -1, so the slice starts
        // at 0 and keeps the whole name.
        var plain = name[(name.LastIndexOf('.') + 1)..];
        // An unknown name is no error here, as a lookup returns an empty group for a missing key.
        // A plain name matches in any namespace, a dotted one only where the full name is equal.
        var found = classes.Value[plain].Where(type => type.IsAssignableTo(baseType) && (plain == name || type.FullName == name)).ToArray();
        return found.Length < 2
            ? found.FirstOrDefault()
            : throw new InvalidOperationException($"{name} can be {string.Join(" or ", found.Select(type => type.FullName))}; write the whole name");
    }

    /// <summary>
    /// The engine's assembly does not list itself among its references, so it needs its own test.
    /// </summary>
    static bool UsesEngine(Assembly assembly) =>
        assembly == typeof(Component).Assembly || assembly.GetReferencedAssemblies().Any(used => used.Name == typeof(Component).Assembly.GetName().Name);

    static IEnumerable<Type> TypesOf(Assembly assembly)
    {
        try
        {
            return assembly.GetTypes();
        }
        catch (ReflectionTypeLoadException e)
        {
            // Types that failed to load stand as null in this array; OfType drops them and the
            // others stay usable.
            return e.Types.OfType<Type>();
        }
    }
}
