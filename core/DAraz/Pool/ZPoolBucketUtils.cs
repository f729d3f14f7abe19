namespace DAraz.Pool;

public static class ZPoolBucketUtils
{
    const int MIN_GROW = 4;

    /// <summary>Makes what an empty bucket hands out.</summary>
    public delegate object? CreatorFunc();

    public static void Enqueue<T>(this ZPoolBucket<T> pool, T? item) where T : class => TryEnqueue(pool, item, int.MaxValue);

    /// <summary>Takes the oldest item out, or the creator's result from an empty bucket.</summary>
    public static T? Dequeue<T>(this ZPoolBucket<T> pool, CreatorFunc? creatorOnEmpty = null) where T : class
    {
        if (TryDequeue(pool, out var item))
            return item;
        return creatorOnEmpty == null ? throw new InvalidOperationException("EmptyQueue") : (T?)creatorOnEmpty();
    }

    public static T? Peek<T>(this ZPoolBucket<T> pool) where T : class
    {
        using (pool.lock_.Enter())
            return pool.size_ > 0 ? pool.array_[pool.head_] : throw new InvalidOperationException("EmptyQueue");
    }

    /// <summary>Puts the item in unless the bucket already holds more than <paramref name="limit"/>.</summary>
    internal static bool TryEnqueue<T>(ZPoolBucket<T> pool, T? item, int limit) where T : class
    {
        using (pool.lock_.Enter())
        {
            if (pool.size_ > limit)
                return false;
            if (pool.size_ == pool.array_.Length)
                Grow(pool);
            pool.array_[pool.tail_] = item;
            Ring.MoveNext(pool.array_, ref pool.tail_);
            pool.size_++;
            return true;
        }
    }

    internal static bool TryDequeue<T>(ZPoolBucket<T> pool, out T? item) where T : class
    {
        using (pool.lock_.Enter())
        {
            if (pool.size_ == 0)
            {
                item = null;
                return false;
            }
            ref var slot = ref pool.array_[pool.head_];
            item = slot;
            slot = null;
            Ring.MoveNext(pool.array_, ref pool.head_);
            pool.size_--;
            return true;
        }
    }

    static void Grow<T>(ZPoolBucket<T> pool) where T : class
    {
        var length = pool.array_.Length;
        pool.array_ = Ring.Grown(pool.array_, pool.head_, pool.size_, Math.Max(length * 2, length + MIN_GROW));
        pool.head_ = 0;
        pool.tail_ = pool.size_;
    }
}
