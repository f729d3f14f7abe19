/*
 * Lets code that holds just a Type reach the generic LuaStack.Read. Of closes Converter<T> over
 * the type by reflection and caches the instance, whose overrides then call the typed code.
 * LuaStack.ReadOther relies on this for nullable values, arrays and structures written as text.
 */
using System.Collections.Concurrent;

namespace VeltEngine.Lua;

/// <summary>Reads script values into types that are only known at run time.</summary>
abstract class Converter
{
    static readonly ConcurrentDictionary<Type, Converter> all = new();

    public static Converter Of(Type type) =>
        all.GetOrAdd(type, t => (Converter)Activator.CreateInstance(typeof(Converter<>).MakeGenericType(t))!);

    /// <summary>Whether a text turns into the type by itself.</summary>
    public abstract bool IsMadeOfText { get; }

    public abstract object? FromText(string text);
    public abstract object? Read(LuaStack stack, int index);
    public abstract Array ReadArray(LuaStack stack, int index);
}

sealed class Converter<T> : Converter
{
    /// <summary>
    /// Stays null unless a structure declares an implicit conversion from string to itself.
    /// </summary>
    static readonly Func<string, T>? fromText = typeof(T) is { IsValueType: true, IsPrimitive: false }
        && typeof(T).GetMethod("op_Implicit", [typeof(string)]) is { } conversion && conversion.ReturnType == typeof(T) ? conversion.CreateDelegate<Func<string, T>>() : null;

    public override bool IsMadeOfText => fromText != null;

    /// <summary>
    /// Callers check IsMadeOfText first; without a conversion there is no delegate to call.
    /// </summary>
    public override object? FromText(string text) => fromText!(text);

    public override object? Read(LuaStack stack, int index) => stack.Read<T>(index);

    public override Array ReadArray(LuaStack stack, int index)
    {
        // Items get pushed below, which would shift what a relative index such as -1 means.
        index = stack.Absolute(index);
        stack.Reserve(4);
        var items = new T[stack.Length(index)];
        for (var i = 0; i < items.Length; i++)
        {
            stack.GetItem(index, i + 1);
            items[i] = stack.Read<T>(-1);
            stack.Pop();
        }
        return items;
    }
}
