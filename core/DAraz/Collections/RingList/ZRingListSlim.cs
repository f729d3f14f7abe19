using System.Diagnostics;

namespace DAraz.Pool.Collections;

/// <summary>A linked list whose elements are their own nodes, so that one can leave without knowing its list.</summary>
public sealed partial class ZRingListSlim<T> where T : ZRingListSlim<T>.Node
{
    public ZRingListSlim() => Head.Next = Head.Prev = Head;

    /// <summary>Closes the ring. It is no element.</summary>
    public Node Head { get; } = new();

    public bool IsEmpty => Head.Next == Head;

    public T? First => Head.Next as T;

    public T? Last => Head.Prev as T;

    public void AddLast(T node) => InsertAfter(Head.Prev!, node);

    public void AddFirst(T node) => InsertAfter(Head, node);

    public void Remove(T node) => node.UnlinkIfLinked();

    public void Clear()
    {
        while (First is { } node)
            node.Unlink();
    }

    public Enumerator GetEnumerator() => new(Head);

    static void InsertAfter(Node prev, T node)
    {
        ThrowIfLinked(node);
        node.Prev = prev;
        node.Next = prev.Next;
        prev.Next!.Prev = node;
        prev.Next = node;
    }

    [Conditional("DEBUG")]
    static void ThrowIfLinked(T node)
    {
        if (node.Next != null || node.Prev != null)
            throw new InvalidOperationException("node has already in other list.");
    }
}
