namespace VeltEngine;

sealed class StoredDictionary<K, V>() : StoredType(typeof(Dictionary<K, V>), StoredKind.Dictionary) where K : notnull
{
    public override StoredType Element { get; } = Of(typeof(V))!;
    public override StoredType Key { get; } = Of(typeof(K))!;

    public override object? Copy(object? value)
    {
        if (value is not Dictionary<K, V> from)
            return null;
        var copy = new Dictionary<K, V>(from, from.Comparer);
        if (Element.Kind != StoredKind.Value)
            foreach (var (key, item) in from)
                copy[key] = (V)Element.Copy(item)!;
        return copy;
    }
}
