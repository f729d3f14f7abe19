/*
 * Keeps elements in an array from a shared pool, of which the first count slots are in use. Adding
 * grows the array through EnsureSize, which swaps it for a larger one; removing and clearing
 * recycle pooled elements and blank the slots. Clear also runs when the list itself returns to its
 * pool, so a rented list starts out empty.
 */
using System.Collections;
using System.Runtime.CompilerServices;
using DAraz.Pool;

namespace Zproto;

/// <summary>
/// The list of a repeated field. It owns the pooled messages in it: what is removed or cleared away goes back to its pool,
/// so an element that must outlive its place in the list is cloned first.
/// </summary>
public sealed class RepeatedField<T> : IObjPooled, IList<T>, IReadOnlyList<T>
{
    const int MinArraySize = 8;

    // Messages keep their lists while they wait in a pool, and lists keep arrays up to this length.
    const int MaxIdleArraySize = 16;

    /// <summary>
    /// Decided once for each T, so that lists of numbers and texts skip the recycling loop.
    /// </summary>
    static readonly bool ownsElements = typeof(T).IsAssignableTo(typeof(IObjPooled));
    static readonly ZObjectPool<RepeatedField<T>> pool_ = new(static () => new RepeatedField<T>(), 0, 0);

    // No references lie behind the last element.
    T[] array = [];
    int count;

    RepeatedField() { }

    public static RepeatedField<T> Rent() => pool_.Rent();

    public static void Return(ref RepeatedField<T>? value)
    {
        if (value != null)
            pool_.Return(ref value);
    }

    public int Count => count;

    /// <summary>
    /// Valid only until the list grows or is cleared, as the array behind it may then go back to
    /// the pool.
    /// </summary>
    public Span<T> Span => array.AsSpan(0, count);

    public T this[int index]
    {
        get => Span[index];
        // Only overwrites the slot: the element that stood there isn't recycled. The span checks
        // the index against count, not against the array's length.
        set => Span[index] = value;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Add(T item)
    {
        if (count == array.Length)
            EnsureSize(count + 1);
        array[count++] = item;
    }

    public void AddRange(IEnumerable<T> values)
    {
        ArgumentNullException.ThrowIfNull(values);
        if (values is RepeatedField<T> other)
        {
            // Taken before growing, and other.array is read after it, so a list can be added to
            // itself: 3 elements become 6. Elements are copied as they are, not cloned; CloneTo
            // does that.
            var added = other.count;
            EnsureSize(count + added);
            other.array.AsSpan(0, added).CopyTo(array.AsSpan(count));
            count += added;
        }
        else if (values is ICollection<T> sized)
        {
            // Checked before anything changes, and only where T can be null, so a refused
            // collection leaves the list as it was.
            if (default(T) is null && sized.Contains(default!))
                throw new ArgumentException("Sequence contained null element", nameof(values));
            EnsureSize(count + sized.Count);
            sized.CopyTo(array, count);
            count += sized.Count;
        }
        else
        {
            // The length isn't known ahead; if the sequence throws midway, the elements added so
            // far stay.
            foreach (var value in values)
                Add(value);
        }
    }

    public void Insert(int index, T item)
    {
        // An index equal to count appends. As uint, -1 becomes 4294967295, so one comparison also
        // refuses negative indexes.
        ArgumentOutOfRangeException.ThrowIfGreaterThan((uint)index, (uint)count, nameof(index));
        EnsureSize(count + 1);
        Array.Copy(array, index, array, index + 1, count - index);
        array[index] = item;
        count++;
    }

    public void RemoveAt(int index)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)index, (uint)count, nameof(index));
        if (ownsElements)
            (array[index] as IObjPooled)?.Recycle();
        count--;
        Array.Copy(array, index + 1, array, index, count - index);
        // The last element has moved down one place; its old slot must not keep a reference.
        array[count] = default!;
    }

    public bool Remove(T item)
    {
        var index = IndexOf(item);
        if (index < 0)
            return false;
        // Recycles the element found in the list, which may be the very object passed in.
        RemoveAt(index);
        return true;
    }

    public int IndexOf(T item) => Array.IndexOf(array, item, 0, count);

    public bool Contains(T item) => IndexOf(item) >= 0;

    public void Clear()
    {
        if (count > 0)
        {
            var elements = Span;
            // The slot is read as an interface reference without a cast, which relies on T being a
            // reference type that implements IObjPooled.
            if (ownsElements)
                foreach (ref var element in elements)
                    Unsafe.As<T, IObjPooled?>(ref element)?.Recycle();
            if (RuntimeHelpers.IsReferenceOrContainsReferences<T>())
                elements.Clear();
            count = 0;
        }
        // Reached with an empty list too, so an array longer than 16 is given up even if its
        // elements were removed one by one.
        if (array.Length <= MaxIdleArraySize)
            return;
        ZArrayPool<T>.Shared.Recycle(array);
        array = [];
    }

    public void CopyTo(T[] target, int targetIndex)
    {
        // A copy would share messages that this list still recycles. The List<T> constructor comes
        // here too when given a list with elements.
        if (ownsElements)
            throw new NotSupportedException("Reapeat<IObjPooled> CANNOT CopyTo");
        Span.CopyTo(target.AsSpan(targetIndex));
    }

    internal void EnsureSize(int size)
    {
        if (size <= array.Length)
            return;
        // At least doubles, so that adding one by one stays cheap: 0, 8, 16, 32. A request for 40
        // with 16 slots asks for 40.
        var larger = ZArrayPool<T>.Shared.Rent(Math.Max(Math.Max(size, MinArraySize), array.Length * 2));
        var elements = Span;
        elements.CopyTo(larger);
        // Cleared before it goes back, so that the pooled array doesn't keep the elements alive.
        if (RuntimeHelpers.IsReferenceOrContainsReferences<T>())
            elements.Clear();
        ZArrayPool<T>.Shared.Recycle(array);
        array = larger;
    }

    public Span<T>.Enumerator GetEnumerator() => Span.GetEnumerator();

    /// <summary>
    /// A span can't be held by an interface enumerator. This one keeps the present array and count,
    /// so later additions don't show.
    /// </summary>
    IEnumerator<T> IEnumerable<T>.GetEnumerator() => new ArraySegment<T>(array, 0, count).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => ((IEnumerable<T>)this).GetEnumerator();

    bool ICollection<T>.IsReadOnly => false;

    public void OnRent() { }

    public void OnRecycle() => Clear();

    public void Recycle() => pool_.Recycle(this);
}
