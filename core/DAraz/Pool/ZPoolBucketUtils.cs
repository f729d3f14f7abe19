/*
 * Puts items into a ZPoolBucket and takes them out, from any thread. Items normally pass through a
 * ring under the bucket's short lock. Once a thread has found that lock taken, an array of sixteen
 * places is added, where an item is parked or taken by one interlocked operation. An item goes to
 * a place only while the ring is empty; a taker tries its own place, then the ring, then the other
 * places.
 */
using System.Diagnostics.CodeAnalysis;

namespace DAraz.Pool;

public static class ZPoolBucketUtils
{
    const int MIN_GROW = 4;
    const int Places = 16;

    /// <summary>Places lie a cache line apart: threads that write side by side slow each other down.</summary>
    const int PlaceDistance = 8;

    /// <summary>Makes what an empty bucket hands out.</summary>
    public delegate object? CreatorFunc();

    public static void Enqueue<T>(this ZPoolBucket<T> pool, T item) where T : class => TryEnqueue(pool, item, int.MaxValue);

    /// <summary>Takes the oldest item out, or the creator's result from an empty bucket.</summary>
    public static T? Dequeue<T>(this ZPoolBucket<T> pool, CreatorFunc? creatorOnEmpty = null) where T : class
    {
        if (TryDequeue(pool, out var item))
            return item;
        // Without a creator an empty bucket is an error. The creator's result is cast, so an
        // object of another type throws here.
        return creatorOnEmpty == null ? throw new InvalidOperationException("EmptyQueue") : (T?)creatorOnEmpty();
    }

    /// <summary>Puts the item in unless the bucket holds <paramref name="max"/> already. A negative maximum is none.</summary>
    internal static bool TryEnqueue<T>(ZPoolBucket<T> pool, T item, int max) where T : class
    {
        var places = pool.places_;
        // The exchange stores the item only if the place is empty. If it is occupied, the item
        // goes on to the ring.
        if (places != null && pool.size_ == 0 && Interlocked.CompareExchange(ref places[OwnPlace].Item, item, null) == null)
            return true;
        // As unsigned, a maximum of -1 becomes 4294967295, which no size reaches. Count walks the
        // places, so it is asked only when they could matter: with a maximum of 256, from 240
        // items in the ring.
        if ((uint)pool.size_ >= (uint)max || places != null && (uint)(pool.size_ + Places) >= (uint)max && (uint)pool.Count >= (uint)max)
            return false;

        bool contended;
        using (pool.lock_.Enter(out contended))
        {
            // A full ring of 8 grows to 16, one of 2 to 6, and one of 0 to 4, which doubling alone
            // would leave at 0.
            if (pool.size_ == pool.array_.Length)
                SetCapacity(pool, Math.Max(pool.size_ * 2, pool.size_ + MIN_GROW));
            pool.array_[pool.tail_].Item = item;
            Ring.MoveNext(pool.array_, ref pool.tail_);
            pool.size_++;
        }
        // Two threads may both get here; the exchange keeps the first array and drops the other.
        if (contended && places == null)
            Interlocked.CompareExchange(ref pool.places_, new ZPoolBucket<T>.Slot[Places * PlaceDistance], null);
        return true;
    }

    internal static bool TryDequeue<T>(ZPoolBucket<T> pool, [NotNullWhen(true)] out T? item) where T : class
    {
        var places = pool.places_;
        if (places != null && (item = Take(ref places[OwnPlace])) != null)
            return true;
        // The first look spares an empty ring the lock. The second decides, as another thread may
        // have taken the last item in between.
        if (pool.size_ > 0)
            using (pool.lock_.Enter())
                if (pool.size_ > 0)
                {
                    ref var slot = ref pool.array_[pool.head_];
                    item = slot.Item!;
                    // Cleared so that the ring does not keep a handed-out item alive.
                    slot.Item = null;
                    Ring.MoveNext(pool.array_, ref pool.head_);
                    pool.size_--;
                    return true;
                }
        item = null;
        // Items parked by other threads are found here, so one is not missed because its thread
        // stays away.
        if (places != null)
            for (var i = 0; i < places.Length && item == null; i += PlaceDistance)
                item = Take(ref places[i]);
        return item != null;
    }

    internal static void EnsureCapacity<T>(ZPoolBucket<T> pool, int capacity) where T : class
    {
        using (pool.lock_.Enter())
            if (pool.array_.Length < capacity)
                SetCapacity(pool, capacity);
    }

    /// <summary>
    /// Thread 18 gets 18 % 16 * 8 = 16. Threads whose ids differ by 16 share a place, so even the
    /// own place needs interlocked access.
    /// </summary>
    static int OwnPlace => Environment.CurrentManagedThreadId % Places * PlaceDistance;

    /// <summary>
    /// The plain read spares an empty place the costly exchange; the exchange settles which of two
    /// takers gets the item.
    /// </summary>
    static T? Take<T>(ref ZPoolBucket<T>.Slot place) where T : class =>
        place.Item == null ? null : Interlocked.Exchange(ref place.Item, null);

    /// <summary>
    /// Call it under the lock, with a capacity above the present size: the tail is set to the size
    /// and must be a valid index.
    /// </summary>
    static void SetCapacity<T>(ZPoolBucket<T> pool, int capacity) where T : class
    {
        pool.array_ = Ring.Grown(pool.array_, pool.head_, pool.size_, capacity);
        pool.head_ = 0;
        pool.tail_ = pool.size_;
    }
}
