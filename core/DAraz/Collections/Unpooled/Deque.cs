using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Text;
using DAraz.Pool;

/// <summary>A queue with two open ends. Its storage grows and is never given up.</summary>
[SuppressMessage("Design", "CA1050", Justification = "scripts name it without a namespace")]
public sealed partial class Deque<T> : ICollection, IEnumerable<T>
{
    const int defaultCapacity = 4;

    T[] items = [];
    int count;
    int tail;
    int head;
    int version;

    public Deque() { }

    public Deque(int capacity)
    {
        if (capacity < 0)
            throw new ArgumentOutOfRangeException(nameof(capacity), "The capacity must be greater than 0.");
        items = capacity == 0 ? [] : new T[capacity];
    }

    /// <summary>Adds the items one by one, so that those added at the head stand in reverse order.</summary>
    public Deque(IEnumerable<T> collection, bool isAddTail) : this(defaultCapacity)
    {
        foreach (var item in collection ?? throw new Exception("collection is null"))
            if (isAddTail)
                AddTail(item);
            else
                AddHead(item);
    }

    public int Capacity => items.Length;

    public int Count => count;

    bool ICollection.IsSynchronized => false;

    object ICollection.SyncRoot => this;

    int LastSlot => (tail + items.Length - 1) % items.Length;

    public void AddTail(T item)
    {
        EnsureCapacity();
        items[tail] = item;
        Ring.MoveNext(items, ref tail);
        count++;
        version++;
    }

    public void AddHead(T item)
    {
        EnsureCapacity();
        head = (head + items.Length - 1) % items.Length;
        items[head] = item;
        count++;
        version++;
    }

    public T RemoveTail()
    {
        CheckNotEmpty();
        tail = LastSlot;
        return Take(tail);
    }

    public T RemoveHead()
    {
        CheckNotEmpty();
        var slot = head;
        Ring.MoveNext(items, ref head);
        return Take(slot);
    }

    /// <summary>The last item, or the default of an empty queue.</summary>
    public T? GetTail() => count > 0 ? items[LastSlot] : default;

    /// <summary>The first item, or the default of an empty queue.</summary>
    public T? GetHead() => count > 0 ? items[head] : default;

    public void Clear()
    {
        Array.Clear(items);
        count = tail = head = 0;
        version++;
    }

    public void CopyTo(T[] targetArray, int targetIndex)
    {
        CheckTarget(targetArray, targetIndex);
        Copy(targetArray, targetIndex);
    }

    void ICollection.CopyTo(Array targetArray, int targetIndex)
    {
        ArgumentNullException.ThrowIfNull(targetArray);
        if (targetArray.Rank != 1)
            throw new ArgumentException("targetArray is not an array with rank 1");
        if (targetArray.GetLowerBound(0) != 0)
            throw new ArgumentException("targetArray must have lower bound zero");
        CheckTarget(targetArray, targetIndex);
        try
        {
            Copy(targetArray, targetIndex);
        }
        catch (Exception e) when (e is ArrayTypeMismatchException or InvalidCastException)
        {
            throw new ArgumentException("targetArray is not the right type", e);
        }
    }

    public Enumerator GetEnumerator() => new(this);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>The storage, a line for each slot.</summary>
    public override string ToString()
    {
        var text = new StringBuilder();
        for (var slot = 0; slot < items.Length; slot++)
        {
            text.Append(slot).Append(" : ").Append(items[slot]);
            if (slot == head)
                text.Append(" (Head)");
            if (slot == (count > 0 ? LastSlot : 0))
                text.Append(" (Tail)");
            text.AppendLine();
        }
        return text.ToString();
    }

    public void PrintToConsole() => Console.Write(ToString());

    T Take(int slot)
    {
        var item = items[slot];
        items[slot] = default!;
        count--;
        version++;
        return item;
    }

    void EnsureCapacity()
    {
        if (count < items.Length)
            return;
        items = Ring.Grown(items, head, count, items.Length == 0 ? defaultCapacity : 2 * (count + 1));
        head = 0;
        tail = count;
        version++;
    }

    void Copy(Array target, int index)
    {
        if (count > 0)
            Ring.CopyTo(items, head, count, target, index);
    }

    void CheckNotEmpty()
    {
        if (count == 0)
            throw new Exception("Empty Queue");
    }

    void CheckTarget(Array targetArray, int targetIndex)
    {
        ArgumentNullException.ThrowIfNull(targetArray);
        if (targetIndex < 0 || targetIndex > targetArray.Length)
            throw new ArgumentOutOfRangeException(nameof(targetIndex));
        if (targetArray.Length - targetIndex < count)
            throw new ArgumentException("no enough space to store items");
    }
}
