namespace ZResource;

/// <summary>A priority queue in a rented list. The root is the smallest or the largest element.</summary>
public sealed class BinaryHeap<T>(HeapType type) where T : IComparable<T>
{
    ZList<T>? items_;

    public HeapType HType => type;

    public int HeapSize => items_!.Count;

    public T Root => HeapSize > 0 ? items_![0] : throw new IndexOutOfRangeException();

    public void Init() => items_ = ZList<T>.Rent(8);

    public void UnInit() => ZList<T>.Return(ref items_);

    public void Clear() => items_!.Clear();

    public void Push(T item)
    {
        items_!.Add(item);
        for (var index = items_.Count - 1; index > 0;)
        {
            var parent = (index - 1) / 2;
            if (InOrder(index, parent))
                return;
            Swap(index, parent);
            index = parent;
        }
    }

    public T Pop()
    {
        var root = Root;
        items_!.RemoveAtSwapBack(0);
        for (var index = 0; ;)
        {
            var next = index;
            for (var child = 2 * index + 1; child <= 2 * index + 2 && child < HeapSize; child++)
                if (!InOrder(child, next))
                    next = child;
            if (next == index)
                return root;
            Swap(index, next);
            index = next;
        }
    }

    // Of equal elements the newer one rises in a heap of smallest first, and stays below in the other.
    bool InOrder(int lower, int upper) => type == HeapType.MinHeap == items_![lower]!.CompareTo(items_![upper]) > 0;

    void Swap(int a, int b) => (items_![a], items_![b]) = (items_![b], items_![a]);
}
