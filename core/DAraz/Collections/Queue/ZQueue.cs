/*
 * Holds the state of a pooled ring-buffer queue and ties its array to its time on loan: Rent
 * fetches one from ZArrayPool and OnRecycle gives it back.
 */
using System.Collections;

namespace DAraz.Pool.Collections;

/// <summary>A rented first-in, first-out queue. Its operations are those of <see cref="ZQueueUtils"/>.</summary>
public sealed partial class ZQueue<T> : IObjPooled, IEnumerable<T>
{
    static readonly ZObjectPool<ZQueue<T>> pool_ = new(() => new ZQueue<T>(), 0, 0);

    internal T[] array_ = [];
    internal int head_;
    internal int tail_;
    /// <summary>
    /// Tells empty from full, since head_ equals tail_ in both cases.
    /// </summary>
    internal int size_;
    internal int version_;

    ZQueue() { }

    public static ZQueue<T> Rent(int capacity)
    {
        // Checked first, so that a bad capacity takes no queue out of the pool.
        if (capacity < 1)
            throw new InvalidOperationException("capacity must > 0");
        var queue = pool_.Rent();
        queue.array_ = ZArrayPool<T>.Shared.Rent(capacity);
        return queue;
    }

    public static void Return(ref ZQueue<T>? queue) => pool_.Return(ref queue);

    public int Count => size_;

    public ZQueueEnum GetEnumerator() => new(this);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public void OnRent() { }

    public void OnRecycle()
    {
        // Clear works on array_, so it must run before the array is handed back.
        ZQueueUtils.Clear(this);
        ZArrayPool<T>.Shared.Recycle(array_);
        array_ = [];
    }

    public void Recycle() => pool_.Recycle(this);
}
