namespace DAraz.Pool;

/// <summary>
/// The idle items of a pool, for any thread: a ring that hands them out in the order in which they came back.
/// Its operations are those of <see cref="ZPoolBucketUtils"/>.
/// </summary>
public sealed class ZPoolBucket<T> where T : class
{
    /// <summary>Spares the type check that each write to an array of references costs.</summary>
    internal struct Slot
    {
        public T? Item;
    }

    internal ShortLock lock_;
    internal Slot[] array_;
    internal int head_;
    internal int tail_;
    internal volatile int size_;

    /// <summary>
    /// A place of its own for each thread, made once threads have met at the ring. It is used while the ring is empty,
    /// so that what a thread gives back still comes out in order.
    /// </summary>
    internal volatile Slot[]? places_;

    public ZPoolBucket(int capacity)
    {
        if (capacity < 0)
            throw new ArgumentOutOfRangeException("Capacity");
        array_ = new Slot[capacity];
    }

    public int Count
    {
        get
        {
            var count = size_;
            foreach (var place in places_ ?? [])
                if (place.Item != null)
                    count++;
            return count;
        }
    }
}
