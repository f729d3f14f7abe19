using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace DAraz.Pool.Collections;

/// <summary>
/// A rented dictionary for a handful of entries, which it keeps in a list and searches one by one. A removal moves the
/// last entry into the gap. It may own its values: then each one that leaves it goes back to its own pool.
/// </summary>
public sealed class SimpleDictionary<TKey, TValue> : IReadOnlyCollection<KeyValuePair<TKey, TValue>>, IObjPooled
{
    ZList<KeyValuePair<TKey, TValue>>? slots_;
    bool recyclePooledObj_;

    SimpleDictionary() { }

    public static SimpleDictionary<TKey, TValue> Rent(int capacity = 8, bool recyclePooledObj = false)
    {
        var slots = ZList<KeyValuePair<TKey, TValue>>.Rent(capacity);
        var dict = ZObjectPool<SimpleDictionary<TKey, TValue>>.Shared.Rent();
        dict.slots_ = slots;
        dict.recyclePooledObj_ = recyclePooledObj;
        return dict;
    }

    public static void Return(ref SimpleDictionary<TKey, TValue>? dict) =>
        ZObjectPool<SimpleDictionary<TKey, TValue>>.Shared.Return(ref dict);

    public int Count => Slots.Count;

    ZList<KeyValuePair<TKey, TValue>> Slots => slots_ ?? throw new ObjectDisposedException(nameof(SimpleDictionary<,>));

    /// <summary>Reading fails for an absent key. Writing adds the key or replaces its value.</summary>
    public TValue this[TKey key]
    {
        get => TryGetValue(key, out var value)
            ? value
            : throw new KeyNotFoundException("The given key was not present in the dictionary.");
        set => Add(key, value, throwWhenExist: false);
    }

    public void Add(TKey key, TValue value, bool throwWhenExist = true)
    {
        var i = IndexOf(key);
        if (i < 0)
        {
            Slots.Add(new(key, value));
            return;
        }
        if (throwWhenExist)
            throw new ArgumentException($"duiplicate key on add key:{key} value:{value}");
        var old = Slots[i].Value;
        Slots[i] = new(key, value);
        // A value type would be boxed to be compared.
        if (typeof(TValue).IsValueType || !ReferenceEquals(old, value))
            RecycleValue(old);
    }

    public bool ContainsKey(TKey key) => IndexOf(key) >= 0;

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value)
    {
        var i = IndexOf(key);
        value = i < 0 ? default : Slots[i].Value;
        return i >= 0;
    }

    public bool Remove(TKey key)
    {
        var i = IndexOf(key);
        if (i >= 0)
            RemoveAt(i);
        return i >= 0;
    }

    public void Clear()
    {
        if (slots_ == null)
            return;
        // One by one, so that a value that removes itself is gone already.
        if (recyclePooledObj_)
            while (slots_.Count > 0)
                RemoveAt(slots_.Count - 1);
        slots_.Clear();
    }

    public ZList<KeyValuePair<TKey, TValue>>.Enumerator GetEnumerator() => Slots.GetEnumerator();

    IEnumerator<KeyValuePair<TKey, TValue>> IEnumerable<KeyValuePair<TKey, TValue>>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public void OnRent() { }

    public void OnRecycle()
    {
        Clear();
        ZList<KeyValuePair<TKey, TValue>>.Return(ref slots_);
    }

    public void Recycle() => ZObjectPool<SimpleDictionary<TKey, TValue>>.Shared.Recycle(this);

    int IndexOf(TKey key)
    {
        var slots = Slots;
        for (var i = 0; i < slots.Count; i++)
            if (EqualityComparer<TKey>.Default.Equals(slots[i].Key, key))
                return i;
        return -1;
    }

    void RemoveAt(int i)
    {
        var removed = Slots[i].Value;
        Slots.RemoveAtSwapBack(i);
        RecycleValue(removed);
    }

    void RecycleValue(TValue value)
    {
        if (recyclePooledObj_)
            (value as IObjPooled)?.Recycle();
    }
}
