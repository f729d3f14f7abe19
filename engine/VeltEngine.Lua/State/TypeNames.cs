namespace VeltEngine.Lua;

/// <summary>Names of types in scripts: those of a generic type's arguments follow it after "_", as in "ZList_int".</summary>
public static class TypeNames
{
    static readonly Dictionary<Type, string> shortNames = new()
    {
        [typeof(bool)] = "bool", [typeof(byte)] = "byte", [typeof(sbyte)] = "sbyte", [typeof(char)] = "char",
        [typeof(short)] = "short", [typeof(ushort)] = "ushort", [typeof(int)] = "int", [typeof(uint)] = "uint",
        [typeof(long)] = "long", [typeof(ulong)] = "ulong", [typeof(float)] = "float", [typeof(double)] = "double",
        [typeof(nint)] = "nint", [typeof(string)] = "string", [typeof(object)] = "object", [typeof(byte[])] = "bytes",
    };

    /// <summary>The types that C# has keywords for, by their names in scripts.</summary>
    public static IReadOnlyDictionary<string, Type> Keywords { get; } = shortNames.ToDictionary(pair => pair.Value, pair => pair.Key);

    public static string Of(Type type)
    {
        var name = type.Name;
        var end = name.IndexOf('`');
        return type.IsGenericType && end >= 0 ? $"{name[..end]}_{string.Join('_', type.GetGenericArguments().Select(Full))}" : name;
    }

    static string Full(Type type)
    {
        if (shortNames.TryGetValue(type, out var name))
            return name;
        var place = type.DeclaringType != null ? Full(type.DeclaringType) : type.Namespace?.Replace('.', '_');
        return place == null ? Of(type) : $"{place}_{Of(type)}";
    }
}
