/*
 * Holds the state of a pooled array stack, whose array is borrowed from ZArrayPool in Rent and
 * given back in OnRecycle.
 */
using System.Collections;

namespace DAraz.Pool.Collections;

/// <summary>A rented last-in, first-out stack. Its operations are those of <see cref="ZStackUtils"/>.</summary>
public sealed partial class ZStack<T> : IObjPooled, IEnumerable<T>
{
    static readonly ZObjectPool<ZStack<T>> pool_ = new(() => new ZStack<T>(), 0, 0);

    internal T[] array_ = [];
    /// <summary>
    /// Also the index of the next free slot; the top item is at size_ - 1.
    /// </summary>
    internal int size_;
    internal int version_;

    ZStack() { }

    public static ZStack<T> Rent(int capacity)
    {
        if (capacity < 1)
            throw new InvalidOperationException("capacity must > 0");
        var stack = pool_.Rent();
        stack.array_ = ZArrayPool<T>.Shared.Rent(capacity);
        return stack;
    }

    public static void Return(ref ZStack<T>? stack) => pool_.Return(ref stack);

    public int Count => size_;

    public Enumerator GetEnumerator() => new(this);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public void OnRent() { }

    public void OnRecycle()
    {
        // Clear needs both array_ and size_, so it comes before the array is handed back. It also
        // raises version_, which is why that is reset last.
        ZStackUtils.Clear(this);
        ZArrayPool<T>.Shared.Recycle(array_);
        array_ = [];
        version_ = 0;
    }

    public void Recycle() => pool_.Recycle(this);
}
