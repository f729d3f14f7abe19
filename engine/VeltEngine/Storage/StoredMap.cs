/*
 * Copies a dictionary entry by entry: items go through their own stored type, keys are taken over
 * as they are.
 */
namespace VeltEngine;

/// <summary>A dictionary, or a class derived from one.</summary>
sealed class StoredMap<D, K, V>() : StoredType(typeof(D), StoredKind.Dictionary) where D : Dictionary<K, V>, new() where K : notnull
{
    public override StoredType Element { get; } = Of(typeof(V))!;
    public override StoredType Key { get; } = Of(typeof(K))!;

    public override object? Copy(object? value)
    {
        if (value is not D from)
            return null;
        // A derived class is made by its own constructor, which also decides its comparer.
        var copy = typeof(D) == typeof(Dictionary<K, V>) ? new Dictionary<K, V>(from.Count, from.Comparer) : new D();
        foreach (var (key, item) in from)
            copy[key] = (V)Element.Copy(item)!;
        return copy;
    }
}
