/*
 * Decides from a type alone how its values are stored and copied, and hands out one shared
 * StoredType for it. Of looks in a cache and otherwise lets Find pick the form by the first test
 * that matches, so the order of the tests counts. Collections and parameters ask Of again for what
 * they hold, and an element that cannot be stored makes the whole type null. Records look up their
 * fields on first use, which lets a class hold a list of itself.
 */
using System.Collections.Concurrent;

namespace VeltEngine;

/// <summary>How values of one type are stored and copied.</summary>
abstract class StoredType(Type type, StoredKind kind)
{
    static readonly HashSet<Type> Values =
    [
        typeof(string), typeof(Vector2), typeof(Vector3), typeof(Vector4), typeof(Vector2Int), typeof(Vector3Int), typeof(Quaternion),
        typeof(Matrix4x4), typeof(Bounds), typeof(Plane), typeof(Ray), typeof(Rect), typeof(RectInt), typeof(Color), typeof(Color32),
        typeof(LayerMask), typeof(Hash128), typeof(Keyframe), typeof(CurveKey), typeof(KeyframeCurve), typeof(ColorGradient),
    ];

    /// <summary>
    /// Null answers are kept too. Two threads may run Find for one type at once, but GetOrAdd gives
    /// both the same instance.
    /// </summary>
    static readonly ConcurrentDictionary<Type, StoredType?> All = new();

    public Type Type => type;
    public StoredKind Kind => kind;

    /// <summary>What an array, a list or a dictionary holds.</summary>
    public virtual StoredType? Element => null;
    public virtual StoredType? Key => null;

    /// <summary>The copy a new owner gets.</summary>
    public abstract object? Copy(object? value);

    /// <summary>Null for a type that cannot be stored.</summary>
    public static StoredType? Of(Type type) => All.TryGetValue(type, out var known) ? known : All.GetOrAdd(type, Find);

    static StoredType? Find(Type type)
    {
        if (type.IsPrimitive && type != typeof(nint) && type != typeof(nuint) || type.IsEnum || Values.Contains(type))
            return new StoredValue(type);
        if (type.IsAssignableTo(typeof(VeltObject)))
            return new StoredReference(type);
        if (VolumeParameter.ValueTypeOf(type) is { } value)
            return Of(value) is { } stored ? new StoredParameter(type, stored) : null;
        if (type.IsSZArray)
            return Collection(typeof(StoredArray<>), type.GetElementType()!);
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
            return Collection(typeof(StoredList<>), type.GetGenericArguments()[0]);
        // One that needs work around storing stores fields of its own.
        if (DictionaryBelow(type) is [var key, var item] && !type.IsAssignableTo(typeof(IStoredCallbacks)))
            return IsKey(key) && !type.IsAbstract && type.GetConstructor(Type.EmptyTypes) != null ? Collection(typeof(StoredMap<,,>), item, type, key) : null;
        // The attribute is not looked up on base classes, so a derived class must carry it itself.
        // A dictionary class with IStoredCallbacks also ends up here.
        var isRecord = type.IsDefined(typeof(SerializableAttribute), false) && type.Assembly != typeof(object).Assembly
            && !type.IsAbstract && !type.IsAssignableTo(typeof(Delegate));
        return isRecord ? new StoredRecord(type) : null;
    }

    static bool IsKey(Type type) =>
        type == typeof(string) || type.IsEnum || type.IsPrimitive && type != typeof(float) && type != typeof(double) && type != typeof(bool);

    /// <summary>Key and value of the dictionary that a type is or derives from.</summary>
    static Type[]? DictionaryBelow(Type type)
    {
        // For a class Names : Dictionary<string, int> the second step finds the dictionary and
        // gives [string, int].
        for (var at = type; at != null; at = at.BaseType)
            if (at.IsGenericType && at.GetGenericTypeDefinition() == typeof(Dictionary<,>))
                return at.GetGenericArguments();
        return null;
    }

    /// <summary>
    /// The element goes last among the type arguments: Dictionary&lt;string, int&gt; passes itself
    /// and string as the others, which makes StoredMap&lt;Dictionary&lt;string, int&gt;, string,
    /// int&gt;.
    /// </summary>
    static StoredType? Collection(Type form, Type element, params Type[] others) =>
        Of(element) != null ? (StoredType)Activator.CreateInstance(form.MakeGenericType([.. others, element]))! : null;
}
