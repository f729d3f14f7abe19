namespace DAraz.Pool.Collections;

/// <summary>The handle of an element in a <see cref="ZRingList{T}"/>. It must be dropped when the element leaves the list.</summary>
public sealed class ZRingListNode<T> : IObjPooled
{
    internal static readonly ZObjectPool<ZRingListNode<T>> pool_ = new(() => new ZRingListNode<T>(), 0, 0);

    internal ZRingList<T>? list;
    internal ZRingListNode<T>? next;
    internal ZRingListNode<T>? prev;
    T? value_;

    internal ZRingListNode() { }

    /// <summary>The element; the default once it was deleted, and writing is ignored then.</summary>
    public T data
    {
        get => value_!;
        set
        {
            if (list != null)
                value_ = value;
        }
    }

    public void OnRent() { }

    public void OnRecycle()
    {
        if (list == null)
            return;
        var value = value_;
        var owned = list.recyclePooledObj_;
        prev!.next = next;
        next!.prev = prev;
        list.count_--;
        list = null;
        next = prev = null;
        value_ = default;
        if (owned)
            (value as IObjPooled)?.Recycle();
    }

    public void Recycle() => pool_.Recycle(this);
}
