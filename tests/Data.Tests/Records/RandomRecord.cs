/*
 * Builds random values for a type by reflection, for tests that compare records after copying or
 * saving them. Make picks a value by type and Fill sets the public fields of a record, each
 * calling the other down through nested types. The same seed and the same order of calls give the
 * same records.
 */
using System.Collections;
using MemoryPack;
using VeltEngine;

namespace Data.Tests.Records;

/// <summary>Fills records of any type with values that a file could hold.</summary>
sealed class RandomRecord(int seed)
{
    /// <summary>
    /// Past this depth collections stay empty and classes become null, which ends types that
    /// contain themselves.
    /// </summary>
    const int Deepest = 6;

    readonly Random random = new(seed);

    public object? Make(Type type, int depth = 0)
    {
        if (type == typeof(string))
            return random.Next(4) switch { 0 => null, 1 => "", 2 => "é日本" + random.Next(100), _ => "text" + random.Next(100) };
        if (type.IsEnum)
            return Enum.ToObject(type, random.Next(100));
        // Has to come before the test for primitives, as bool is one too.
        if (type == typeof(bool))
            return random.Next(2) == 0;
        // Numbers from 0 to 99 fit even into a signed byte.
        if (type.IsPrimitive)
            return Convert.ChangeType(random.Next(100), type);
        if (type == typeof(FixedString128))
            return (FixedString128)("key" + random.Next());
        if (type == typeof(KeyframeCurve))
            return KeyframeCurve.Linear(0, random.Next(9), 1, random.Next(9));
        if (type == typeof(ColorGradient))
            return new ColorGradient { ColorKeys = [new() { Time = 1, Color = Color.White }], AlphaKeys = [new() { Alpha = 1 }] };
        if (type.IsArray)
            return Fill(depth, count => Array.CreateInstance(type.GetElementType()!, count), type.GetElementType()!);
        // Any generic type but ConfigItem is taken for a collection; that one is filled field by
        // field further down.
        if (type.IsGenericType && type.GetGenericTypeDefinition() is var generic && generic != typeof(Orvex.ZGame.ConfigItem<>))
            return Collection(type, generic, depth);
        if (type.IsInterface || type.IsAbstract)
            type = Exact(type);
        if (depth > Deepest && !type.IsValueType)
            return null;
        return Fill(Activator.CreateInstance(type)!, depth);
    }

    /// <summary>
    /// A struct arrives boxed and is changed within its box, so callers must go on with the
    /// returned object.
    /// </summary>
    public object Fill(object record, int depth = 0)
    {
        foreach (var field in record.GetType().GetFields())
            if (!field.IsStatic && !field.IsDefined(typeof(MemoryPackIgnoreAttribute), false))
                field.SetValue(record, Make(field.FieldType, depth + 1));
        return record;
    }

    object? Collection(Type type, Type generic, int depth)
    {
        var arguments = type.GetGenericArguments();
        if (arguments[0] == typeof(AnimationClip))
            return null;
        // The array can come out as null, which a segment doesn't accept, so an empty one takes
        // its place.
        if (generic == typeof(ArraySegment<>))
            return Activator.CreateInstance(type, Make(arguments[0].MakeArrayType(), depth) ?? Array.CreateInstance(arguments[0], 0));
        if (generic == typeof(List<>))
            return Fill(depth, _ => (IList)Activator.CreateInstance(type)!, arguments[0]);
        var map = (IDictionary)Activator.CreateInstance(type)!;
        // Null keys are skipped and equal keys overwrite each other, so a map can end up with
        // fewer entries than were drawn. Generic types that get this far must be dictionaries.
        for (var i = depth > Deepest ? 0 : random.Next(3); i > 0; i--)
            if (Make(arguments[0], depth) is { } key)
                map[key] = Make(arguments[1], depth + 1);
        return map;
    }

    /// <summary>
    /// One in five collections is null, the others have up to two elements. Arrays are made at full
    /// length and set by index, lists grow by Add.
    /// </summary>
    IList? Fill(int depth, Func<int, IList> make, Type element)
    {
        if (random.Next(5) == 0)
            return null;
        var count = depth > Deepest ? 0 : random.Next(3);
        var list = make(count);
        for (var i = 0; i < count; i++)
            if (list.IsFixedSize)
                list[i] = Make(element, depth + 1);
            else
                list.Add(Make(element, depth + 1));
        return list;
    }

    /// <summary>
    /// Picks one of the classes that the union attributes name, so the type must carry at least
    /// one.
    /// </summary>
    Type Exact(Type union)
    {
        var types = union.GetCustomAttributes(typeof(MemoryPackUnionAttribute), false).Cast<MemoryPackUnionAttribute>().ToArray();
        return types[random.Next(types.Length)].Type;
    }
}
