using System.Collections;
using System.Diagnostics.CodeAnalysis;
using DAraz.Pool;
using DAraz.Pool.Collections;

namespace Zproto;

/// <summary>
/// The entries of a map field. It owns the pooled messages among its values: what is replaced, removed or cleared away
/// goes back to its pool, so a value that must outlive its entry is cloned first.
/// </summary>
public sealed partial class MapField<TKey, TValue> : IObjPooled, IReadOnlyDictionary<TKey, TValue> where TKey : notnull
{
    static readonly ZObjectPool<MapField<TKey, TValue>> pool_ = new(static () => new MapField<TKey, TValue>(), 0, 0);

    // Most maps of a message stay empty; they share one storage that nobody writes to.
    static readonly ZDictionary<TKey, TValue> nothing = ZDictionary<TKey, TValue>.Rent(1);

    ZDictionary<TKey, TValue> map = nothing;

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
        set => Writable()[key] = value;
    }

    public void Add(TKey key, TValue value) => Writable().Add(key, value);

    public bool Remove(TKey key) => map.Remove(key);

    public bool ContainsKey(TKey key) => map.ContainsKey(key);

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) => map.TryGetValue(key, out value);

    public ZDictionary<TKey, TValue>.KeyCollection Keys => map.Keys;

    public ZDictionary<TKey, TValue>.ValueCollection Values => map.Values;

    public void Clear()
    {
        if (map == nothing)
            return;
        var old = map;
        map = nothing;
        ZDictionary<TKey, TValue>.Return(ref old!);
    }

    ZDictionary<TKey, TValue> Writable() => map != nothing ? map : map = ZDictionary<TKey, TValue>.Rent(8, recyclePooledObj: true);

    public ZDictionary<TKey, TValue>.Enumerator GetEnumerator() => map.GetEnumerator();

    IEnumerator<KeyValuePair<TKey, TValue>> IEnumerable<KeyValuePair<TKey, TValue>>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    IEnumerable<TKey> IReadOnlyDictionary<TKey, TValue>.Keys => Keys;

    IEnumerable<TValue> IReadOnlyDictionary<TKey, TValue>.Values => Values;

    public void OnRent() { }

    public void OnRecycle() => Clear();

    public void Recycle() => pool_.Recycle(this);
}
