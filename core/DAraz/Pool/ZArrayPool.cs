namespace DAraz.Pool;

/// <summary>
/// Spare arrays of one element type, in a bucket for each length that is a power of two from 8 to 262144.
/// Its operations are those of <see cref="ZArrayPoolUtils"/>.
/// </summary>
public sealed class ZArrayPool<T>
{
    public static readonly ZArrayPool<T> Shared = new();

    internal readonly Lock getBucketLock_ = new();

    // Written under the lock, read without it.
    internal ZPoolBucket<T[]>?[]? buckets_;

    /// <summary>
    /// One spare array of each length that the calling thread keeps to itself, so that most renting takes no lock.
    /// Used while its bucket is empty: what a thread gives back still comes out in order.
    /// </summary>
    [ThreadStatic]
    internal static T[]?[]? own_;

    ZArrayPool() { }
}
