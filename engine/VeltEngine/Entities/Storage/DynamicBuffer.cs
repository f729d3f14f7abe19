/*
 * Reads and changes a growable list whose head lies in the entity's chunk column, while the items
 * lie in native memory of their own. Copies of this struct share the head, so a change through one
 * shows in the others. Once Add or Reserve has grown the list, earlier spans and references into
 * it are no longer good.
 */
namespace VeltEngine.Entities;

/// <summary>The elements that one entity has. Good until the entity is changed in its make-up.</summary>
public readonly unsafe struct DynamicBuffer<T> where T : unmanaged
{
    readonly BufferHead* head;

    internal DynamicBuffer(BufferHead* head) => this.head = head;

    public int Length => head->Length;

    public ref T this[int i]
    {
        get
        {
            ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)i, (uint)head->Length, nameof(i));
            return ref ((T*)head->Items)[i];
        }
    }

    public void Add(in T v)
    {
        // v may refer to an element of this very buffer, so it is copied before Reserve moves the
        // items.
        var value = v;
        if (head->Length == head->Capacity)
            Reserve(Math.Max(head->Capacity * 2, 4));
        ((T*)head->Items)[head->Length++] = value;
    }

    public void Reserve(int capacity)
    {
        if (capacity <= head->Capacity)
            return;
        head->Items = NativeHeap.Move((T*)head->Items, head->Length, capacity, Allocator.Persistent);
        head->Capacity = capacity;
    }

    public void RemoveAt(int i)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)i, (uint)head->Length, nameof(i));
        // Later elements move down by one, so the order stays; removing the last copies nothing.
        AsSpan()[(i + 1)..].CopyTo(AsSpan()[i..]);
        head->Length--;
    }

    public void Clear() => head->Length = 0;
    public Span<T> AsSpan() => new(head->Items, head->Length);
}
