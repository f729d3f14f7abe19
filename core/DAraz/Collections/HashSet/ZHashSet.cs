using System.Collections;
using DAraz.Interface;

namespace DAraz.Pool.Collections;

/// <summary>A set that is rented instead of allocated. The operations are those of <see cref="ZHashSetUtils"/>.</summary>
public sealed class ZHashSet<T> : HashTable<T, Nothing>, IReadOnlyCollection<T>, IObjPooled, ICloneable<ZHashSet<T>>
{
    static readonly ZObjectPool<ZHashSet<T>> pool_ = new(() => new ZHashSet<T>(), 0, 0);

    ZHashSet() { }

    public static ZHashSet<T> Rent(int capacity = 0)
    {
        var set = pool_.Rent();
        set.comparer_ = typeof(T).IsValueType ? null : EqualityComparer<T>.Default;
        set.Initialize(capacity);
        return set;
    }

    public static void Return(ref ZHashSet<T>? hash) => pool_.Return(ref hash);

    /// <summary>A rented set of the items' clones, or of the items themselves where they cannot be cloned.</summary>
    public ZHashSet<T> Clone()
    {
        var clone = Rent(Count);
        foreach (var item in this)
            clone.Add(item is ICloneable<T> cloneable ? cloneable.Clone() : item);
        return clone;
    }

    public KeyEnumerator GetEnumerator() => new(this);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public void OnRent() { }

    public void OnRecycle()
    {
        OnIdle();
    }

    public void Recycle() => pool_.Recycle(this);
}
