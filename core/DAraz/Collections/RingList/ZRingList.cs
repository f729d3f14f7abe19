using System.Collections;

namespace DAraz.Pool.Collections;

/// <summary>
/// A rented linked list whose nodes are kept by callers as handles: with its node an element is read, moved past
/// and deleted in constant time. Its operations are those of <see cref="ZRingListUtils"/>.
/// </summary>
public sealed partial class ZRingList<T> : IReadOnlyCollection<T>, IObjPooled
{
    static readonly ZObjectPool<ZRingList<T>> pool_ = new(() => new ZRingList<T>(), 0, 0);

    internal bool recyclePooledObj_;
    internal int count_;

    /// <summary>Closes the ring: it stands before the first and after the last element and has no value.</summary>
    internal readonly ZRingListNode<T> root_ = new();

    ZRingList() => root_.next = root_.prev = root_;

    /// <summary>An empty list. If asked to, it owns its elements and gives those that leave it back to their pool.</summary>
    public static ZRingList<T> Rent(bool recyclePooledObj)
    {
        var list = pool_.Rent();
        list.recyclePooledObj_ = recyclePooledObj && ZList<T>.HoldsPooledObjects;
        return list;
    }

    public static void Return(ref ZRingList<T>? list) => pool_.Return(ref list);

    public int Count => count_;

    public RingListEnum GetEnumerator() => new(this);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public void OnRent() { }

    public void OnRecycle() => ZRingListUtils.Clear(this);

    public void Recycle() => pool_.Recycle(this);
}
