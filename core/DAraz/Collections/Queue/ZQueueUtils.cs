/*
 * Works a queue as a ring: items enter at tail_, leave at head_, and both indexes advance through
 * Ring.MoveNext. When the array is full, Enqueue has SetCapacity move the items to a larger one.
 * TrimExcess uses the same path to shrink.
 */
using System.Runtime.CompilerServices;

namespace DAraz.Pool.Collections;

public static class ZQueueUtils
{
    const int MinCapacity = 8;

    public static void Enqueue<T>(this ZQueue<T> queue, T item)
    {
        // Growth must come first: in a full ring tail_ is also head_, and the write would replace
        // the oldest item.
        if (queue.size_ == queue.array_.Length)
            SetCapacity(queue, Math.Max(queue.size_ * 2, MinCapacity));
        queue.array_[queue.tail_] = item;
        Ring.MoveNext(queue.array_, ref queue.tail_);
        queue.size_++;
        queue.version_++;
    }

    public static T Dequeue<T>(this ZQueue<T> queue)
    {
        // Peek throws on an empty queue before anything is changed.
        var item = Peek(queue);
        queue.array_[queue.head_] = default!;
        Ring.MoveNext(queue.array_, ref queue.head_);
        queue.size_--;
        queue.version_++;
        return item;
    }

    public static T Peek<T>(this ZQueue<T> queue) =>
        queue.size_ > 0 ? queue.array_[queue.head_] : throw new InvalidOperationException("EmptyQueue");

    public static bool Contains<T>(this ZQueue<T> queue, T item) => Ring.Contains(queue.array_, queue.head_, queue.size_, item);

    public static void Clear<T>(this ZQueue<T> queue)
    {
        // The whole array is cleared because the items may wrap around its end.
        Array.Clear(queue.array_);
        queue.head_ = queue.tail_ = queue.size_ = queue.version_ = 0;
    }

    /// <summary>Copies the elements, oldest first.</summary>
    public static void CopyTo<T>(this ZQueue<T> queue, Array array, int index = 0)
    {
        if (queue.size_ > 0)
            Ring.CopyTo(queue.array_, queue.head_, queue.size_, array, index);
    }

    public static void TrimExcess<T>(this ZQueue<T> queue)
    {
        if (queue.size_ < queue.array_.Length / 2)
            SetCapacity(queue, queue.size_);
    }

    static void SetCapacity<T>(ZQueue<T> queue, int capacity)
    {
        var array = ZArrayPool<T>.Shared.Rent(capacity);
        CopyTo(queue, array);
        ZArrayPool<T>.Shared.Recycle(queue.array_, RuntimeHelpers.IsReferenceOrContainsReferences<T>());
        queue.array_ = array;
        queue.head_ = 0;
        // The items now start at slot 0, so 4 items in 8 slots put tail_ at 4. If they fill the
        // array, that index would lie outside it and tail_ wraps to 0.
        queue.tail_ = queue.size_ < array.Length ? queue.size_ : 0;
    }
}
