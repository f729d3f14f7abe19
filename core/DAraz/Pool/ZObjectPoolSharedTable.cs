/*
 * Numbers shared pools from 0 in order of registration and finds them through blocks of 256 that
 * are made when first needed.
 */
namespace DAraz.Pool;

/// <summary>Every shared pool of the process by its index.</summary>
public static class ZObjectPoolSharedTable
{
    const int TableSize = 256;

    static readonly Lock arrayLock_ = new();
    static readonly ZObjectPoolBase?[]?[] sharedPools_ = new ZObjectPoolBase?[TableSize][];
    static int nextSharedIndex_ = -1;

    /// <summary>
    /// Index 300 is slot 44 of block 1. The cast to uint turns -1 into a huge number, which fails
    /// the range test.
    /// </summary>
    public static ZObjectPoolBase GetShared(int idx) =>
        (uint)idx < TableSize * TableSize && sharedPools_[idx / TableSize]?[idx % TableSize] is { } pool
            ? pool
            : throw new ArgumentOutOfRangeException(nameof(idx), idx, "no shared pool has this index");

    internal static void AddShared(ZObjectPoolBase pool)
    {
        var idx = Interlocked.Increment(ref nextSharedIndex_);
        ref var block = ref sharedPools_[idx / TableSize];
        // Pools of different classes may register at once; the lock keeps one block from replacing
        // another.
        if (Volatile.Read(ref block) == null)
            lock (arrayLock_)
                block ??= new ZObjectPoolBase?[TableSize];
        pool.sharedIndex_ = idx;
        Volatile.Write(ref block![idx % TableSize], pool);
    }
}
