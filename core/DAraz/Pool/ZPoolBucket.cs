namespace DAraz.Pool;

/// <summary>A queue of pooled items for any thread. Its operations are those of <see cref="ZPoolBucketUtils"/>.</summary>
public sealed class ZPoolBucket<T> where T : class
{
    internal ShortLock lock_;
    internal T?[] array_;
    internal int head_;
    internal int tail_;
    internal int size_;

    public ZPoolBucket(int capacity)
    {
        if (capacity < 0)
            throw new ArgumentOutOfRangeException("Capacity");
        array_ = new T?[capacity];
    }

    public int Count
    {
        get
        {
            using (lock_.Enter())
                return size_;
        }
    }
}
