using System.Numerics;
using System.Runtime.CompilerServices;

namespace DAraz.Pool;

/// <summary>Renting arrays and giving them back, from any thread.</summary>
public static class ZArrayPoolUtils
{
    const int ClassCount = 16;
    const int MinLengthLog2 = 3;

    /// <summary>
    /// An array of at least the wanted length, usually longer, with whatever an earlier user left in it
    /// unless <paramref name="clearArray"/> is set.
    /// </summary>
    public static T[] Rent<T>(this ZArrayPool<T> pool, int minimumLength, bool clearArray = false)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(minimumLength);
        if (minimumLength == 0)
            return [];

        var length = CalculateSize(minimumLength);
        var index = GetQueueIndex(length);
        if (index < 0)
            return new T[length];
        var own = ZArrayPool<T>.own_;
        if (own != null && own[index] is { } array)
            own[index] = null;
        else if (FindBucket(pool, index) is not { } bucket || !ZPoolBucketUtils.TryDequeue(bucket, out array))
            return new T[length];
        if (clearArray)
            Array.Clear(array);
        return array;
    }

    /// <summary>Gives an array back. Arrays of a length that the pool does not keep are left to the garbage collector.</summary>
    public static void Recycle<T>(this ZArrayPool<T> pool, T[]? array, bool clearArray = false)
    {
        if (array == null)
            return;
        var index = GetQueueIndex(array.Length);
        if (index < 0)
            return;
        if (clearArray)
            Array.Clear(array);
        var bucket = FindBucket(pool, index) ?? MakeBucket(pool, index);
        ref var own = ref (ZArrayPool<T>.own_ ??= new T[]?[ClassCount])[index];
        if (own == null && bucket is { size_: 0, places_: null })
            own = array;
        else
            // The limit is tested before the array is counted in, so one more than it stays.
            ZPoolBucketUtils.TryEnqueue(bucket, array, own == null ? ZPoolConfig.MAX_ARR_COUNT + 1 : ZPoolConfig.MAX_ARR_COUNT);
    }

    /// <summary>Gives the array back and clears the caller's variable, so that it cannot be given back twice.</summary>
    public static void Return<T>(this ZArrayPool<T> pool, ref T[]? array, bool clearArray = false)
    {
        Recycle(pool, array, clearArray);
        array = null;
    }

    /// <summary>The length that a wanted length is lifted to: the next power of two, at least 8.</summary>
    public static int CalculateSize(int size) => size switch
    {
        <= 1 << MinLengthLog2 => 1 << MinLengthLog2,
        > 1 << 30 => size,
        _ => (int)BitOperations.RoundUpToPowerOf2((uint)size),
    };

    static int GetQueueIndex(int size)
    {
        var index = BitOperations.Log2((uint)size) - MinLengthLog2;
        return (uint)index < ClassCount && BitOperations.IsPow2(size) ? index : -1;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static ZPoolBucket<T[]>? FindBucket<T>(ZArrayPool<T> pool, int index) =>
        Volatile.Read(ref pool.buckets_) is { } buckets ? Volatile.Read(ref buckets[index]) : null;

    static ZPoolBucket<T[]> MakeBucket<T>(ZArrayPool<T> pool, int index)
    {
        lock (pool.getBucketLock_)
        {
            if (pool.buckets_ == null)
                Volatile.Write(ref pool.buckets_, new ZPoolBucket<T[]>?[ClassCount]);
            ref var bucket = ref pool.buckets_[index];
            if (bucket == null)
                Volatile.Write(ref bucket, new(ZPoolConfig.MIN_ARR_COUNT));
            return bucket!;
        }
    }
}
