using System.Collections;
using System.Diagnostics.CodeAnalysis;
using DAraz.Pool;

namespace Zproto;

/// <summary>
/// The entries of a map field. It owns the pooled messages among its values: what is replaced, removed or cleared away
/// goes back to its pool, so a value that must outlive its entry is cloned first.
/// </summary>
public sealed partial class MapField<TKey, TValue> : IObjPooled, IDictionary<TKey, TValue> where TKey : notnull
{
    static readonly bool ownsValues = typeof(TValue).IsAssignableTo(typeof(IObjPooled));
    static readonly ZObjectPool<MapField<TKey, TValue>> pool_ = new(static () => new MapField<TKey, TValue>(), 0, 0);

    readonly Dictionary<TKey, TValue> map = [];

    MapField() { }

    public static MapField<TKey, TValue> Rent() => pool_.Rent();

    public static void Return(ref MapField<TKey, TValue>? value)
    {
        if (value != null)
            pool_.Return(ref value);
    }

    public int Count => map.Count;

    public TValue this[TKey key]
    {
        get => map[key];
        set
        {
            if (ownsValues && map.TryGetValue(key, out var old) && !ReferenceEquals(old, value))
                (old as IObjPooled)?.Recycle();
            map[key] = value;
        }
    }

    public void Add(TKey key, TValue value) => map.Add(key, value);

    public bool Remove(TKey key)
    {
        if (!map.Remove(key, out var old))
            return false;
        if (ownsValues)
            (old as IObjPooled)?.Recycle();
        return true;
    }

    public bool ContainsKey(TKey key) => map.ContainsKey(key);

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) => map.TryGetValue(key, out value);

    public Dictionary<TKey, TValue>.KeyCollection Keys => map.Keys;

    public Dictionary<TKey, TValue>.ValueCollection Values => map.Values;

    public void Clear()
    {
        if (map.Count == 0)
            return;
        if (ownsValues)
            foreach (var value in map.Values)
                (value as IObjPooled)?.Recycle();
        map.Clear();
    }

    public Dictionary<TKey, TValue>.Enumerator GetEnumerator() => map.GetEnumerator();

    public void OnRent() { }

    public void OnRecycle() => Clear();

    public void Recycle() => pool_.Recycle(this);

    IEnumerator<KeyValuePair<TKey, TValue>> IEnumerable<KeyValuePair<TKey, TValue>>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    ICollection<TKey> IDictionary<TKey, TValue>.Keys => Keys;

    ICollection<TValue> IDictionary<TKey, TValue>.Values => Values;

    bool ICollection<KeyValuePair<TKey, TValue>>.IsReadOnly => false;

    void ICollection<KeyValuePair<TKey, TValue>>.Add(KeyValuePair<TKey, TValue> item) => Add(item.Key, item.Value);

    bool ICollection<KeyValuePair<TKey, TValue>>.Contains(KeyValuePair<TKey, TValue> item) =>
        ((ICollection<KeyValuePair<TKey, TValue>>)map).Contains(item);

    void ICollection<KeyValuePair<TKey, TValue>>.CopyTo(KeyValuePair<TKey, TValue>[] array, int arrayIndex) =>
        ((ICollection<KeyValuePair<TKey, TValue>>)map).CopyTo(array, arrayIndex);

    bool ICollection<KeyValuePair<TKey, TValue>>.Remove(KeyValuePair<TKey, TValue> item) =>
        ((ICollection<KeyValuePair<TKey, TValue>>)this).Contains(item) && Remove(item.Key);
}
