using System.Collections.Concurrent;

namespace VeltEngine;

/// <summary>Finds classes of loaded code by their full names.</summary>
static class StoredTypes
{
    static readonly ConcurrentDictionary<string, Type> Known = new();

    /// <summary>Null for an unknown name; it is looked for again next time, since code may be loaded later.</summary>
    public static Type? Find(string name)
    {
        if (Known.TryGetValue(name, out var type))
            return type;
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies())
            if (!assembly.IsDynamic && assembly.GetType(name) is { } found)
                return Known[name] = found;
        return null;
    }
}
