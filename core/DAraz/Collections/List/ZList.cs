using System.Collections;
using DAraz.Interface;

namespace DAraz.Pool.Collections;

/// <summary>
/// A growable list that is rented instead of allocated. It may own its elements: then each one that leaves the list
/// goes back to its own pool. Most operations are those of <see cref="ZListUtils"/>.
/// </summary>
public sealed partial class ZList<T> : IReadOnlyList<T>, IObjPooled, ICloneable<ZList<T>>
{
    static readonly ZObjectPool<ZList<T>> pool_ = new(() => new ZList<T>(), 0, 0);

    internal static readonly bool HoldsPooledObjects = typeof(IObjPooled).IsAssignableFrom(typeof(T));

    internal bool recyclePooledObj_;
    internal T[] items_ = [];
    internal int size_;
    internal int version_;

    ZList() { }

    /// <summary>An empty list with room for <paramref name="capacity"/> elements, which it owns if asked to and if their type is pooled.</summary>
    public static ZList<T> Rent(int capacity = 8, bool recyclePooledObj = false)
    {
        if (capacity < 1)
            throw new InvalidOperationException("capacity must > 0");
        var list = pool_.Rent();
        list.recyclePooledObj_ = recyclePooledObj && HoldsPooledObjects;
        ZListUtils.SetCapacity(list, capacity);
        return list;
    }

    public static void Return(ref ZList<T>? list) => pool_.Return(ref list);

    public int Count => size_;

    /// <summary>The storage itself, longer than <see cref="Count"/> as a rule. Writing to it is no change that an enumerator notices.</summary>
    public T[] RawData => items_;

    /// <summary>Reading is bounded by the storage, not by <see cref="Count"/>.</summary>
    public T this[int index]
    {
        get => items_[index];
        set
        {
            if ((uint)index >= (uint)size_)
                throw new IndexOutOfRangeException();
            items_[index] = value;
            version_++;
        }
    }

    public void Add(T item) => ZListUtils.Add(this, item);

    public void Insert(int index, T item) => ZListUtils.Insert(this, index, item);

    public bool Remove(T item) => ZListUtils.Remove(this, item);

    public void RemoveAt(int index) => ZListUtils.RemoveAt(this, index);

    public void Clear() => ZListUtils.Clear(this);

    public Enumerator GetEnumerator() => new(this);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>A rented list of the elements' clones, or of the elements themselves where they cannot be cloned.</summary>
    public ZList<T> Clone()
    {
        var clone = pool_.Rent();
        ZListUtils.SetCapacity(clone, size_);
        var allCloned = true;
        for (var i = 0; i < size_; i++)
        {
            var item = items_[i];
            if (item is ICloneable<T> cloneable)
                item = cloneable.Clone();
            else
                allCloned = false;
            ZListUtils.Add(clone, item);
        }
        // Two owners would give a shared element back twice.
        clone.recyclePooledObj_ = recyclePooledObj_ && allCloned;
        return clone;
    }

    public void OnRent() { }

    public void OnRecycle()
    {
        ZListUtils.Clear(this);
        ZArrayPool<T>.Shared.Recycle(items_);
        items_ = [];
        version_ = 0;
    }

    public void Recycle() => pool_.Recycle(this);
}
