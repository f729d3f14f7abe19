using System.Collections;

namespace DAraz.Pool.Collections;

/// <summary>
/// A rented set for a handful of items, which it keeps in a list and searches one by one. A removal moves the last item
/// into the gap. It may own its items, as the list does.
/// </summary>
public sealed class SimpleHashSet<TKey> : IReadOnlyCollection<TKey>, IObjPooled
{
    ZList<TKey>? slots_;

    SimpleHashSet() { }

    public static SimpleHashSet<TKey> Rent(int capacity = 8, bool recyclePooledObj = false)
    {
        var slots = ZList<TKey>.Rent(capacity, recyclePooledObj);
        var set = ZObjectPool<SimpleHashSet<TKey>>.Shared.Rent();
        set.slots_ = slots;
        return set;
    }

    public static void Return(ref SimpleHashSet<TKey>? set) => ZObjectPool<SimpleHashSet<TKey>>.Shared.Return(ref set);

    public int Count => Slots.Count;

    ZList<TKey> Slots => slots_ ?? throw new ObjectDisposedException(nameof(SimpleHashSet<>));

    /// <summary>Does nothing when an equal item is there already.</summary>
    public void Add(TKey key)
    {
        if (!Contains(key))
            Slots.Add(key);
    }

    public bool Contains(TKey key) => IndexOf(key) >= 0;

    public bool Remove(TKey key)
    {
        var i = IndexOf(key);
        if (i >= 0)
            Slots.RemoveAtSwapBack(i);
        return i >= 0;
    }

    public void Clear() => slots_?.Clear();

    public ZList<TKey>.Enumerator GetEnumerator() => Slots.GetEnumerator();

    IEnumerator<TKey> IEnumerable<TKey>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public void OnRent() { }

    public void OnRecycle() => ZList<TKey>.Return(ref slots_);

    public void Recycle() => ZObjectPool<SimpleHashSet<TKey>>.Shared.Recycle(this);

    int IndexOf(TKey key) => Array.IndexOf(Slots.RawData, key, 0, Slots.Count);
}
