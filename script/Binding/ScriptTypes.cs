using Orvex.Utility;
using VeltEngine.Lua;

namespace Orvex;

/// <summary>
/// Finds types of the program by the names that scripts know: "ZList_int" is a list of int, and a module may be an outer
/// type.
/// </summary>
sealed class ScriptTypes(TypeCatalog types)
{
    /// <summary>Null when no such type exists.</summary>
    public Type? Find(string module, string name)
    {
        if (module.IndexOf('<') is var angle and > 0)
            return FindInsideGeneric(module[..angle], module[(angle + 1)..^1], name);
        var place = module.Length == 0 ? "" : module + ".";
        if (Plain(place + name) is { } plain)
            return plain;
        // Types of the scripts' global table that were given no namespace live in the system's own.
        if (module.Length == 0)
            return Plain("Orvex." + name);
        var parts = name.Split('_');
        return parts.Length > 1 ? Generic(place + parts[0], parts, 1).FirstOrDefault(t => t.End == parts.Length).Type : null;
    }

    Type? FindInsideGeneric(string outer, string argument, string name) =>
        types.Find($"{outer}`1+{name}") is { } open && Plain(argument) is { } type ? open.MakeGenericType(type) : null;

    /// <summary>All readings of the parts from <paramref name="start"/> on as arguments of the generic type.</summary>
    IEnumerable<(Type Type, int End)> Generic(string definition, string[] parts, int start)
    {
        for (var count = 1; start + count <= parts.Length; count++)
            if (types.Find($"{definition}`{count}") is { } open)
                foreach (var (arguments, end) in Arguments(parts, start, count))
                    if (Close(open, arguments) is { } closed)
                        yield return (closed, end);
    }

    IEnumerable<(Type[] Types, int End)> Arguments(string[] parts, int start, int count)
    {
        if (count == 0)
        {
            yield return ([], start);
            yield break;
        }
        foreach (var (first, next) in Argument(parts, start))
            foreach (var (others, end) in Arguments(parts, next, count - 1))
                yield return ([first, .. others], end);
    }

    IEnumerable<(Type Type, int End)> Argument(string[] parts, int start)
    {
        if (start >= parts.Length)
            yield break;
        if (TypeNames.Keywords.TryGetValue(parts[start], out var keyword))
            yield return (keyword, start + 1);
        for (var end = start + 1; end <= parts.Length; end++)
        {
            var name = string.Join('.', parts[start..end]);
            if (Named(name) is { } named)
                yield return (named, end);
            if (end - start > 1)
                foreach (var generic in Generic(name, parts, end))
                    yield return generic;
        }
    }

    /// <summary>An array is called like several of its elements, and scripts know an enumeration of the system by a name of the tables.</summary>
    Type? Named(string name) => Plain(name)
        ?? (name.EndsWith('s') ? Plain(name[..^1])?.MakeArrayType() : null)
        ?? (name == "Halvor.EStatusSwitch" ? Plain("Orvex.EStatusSwitch") : null);

    static Type? Close(Type open, Type[] arguments)
    {
        try
        {
            return open.MakeGenericType(arguments);
        }
        catch (ArgumentException)
        {
            // The arguments break a constraint: the name reads another way.
            return null;
        }
    }

    /// <summary>The last dot may stand in front of a nested type.</summary>
    Type? Plain(string name) =>
        types.Find(name) ?? (name.LastIndexOf('.') is var dot and > 0 ? types.Find($"{name[..dot]}+{name[(dot + 1)..]}") : null);
}
