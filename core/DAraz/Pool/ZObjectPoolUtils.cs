namespace DAraz.Pool;

/// <summary>
/// Renting from object pools and giving back, from any thread.
/// Creators and hooks run outside every lock: they may be slow, and may use pools themselves.
/// </summary>
public static class ZObjectPoolUtils
{
    public static T Rent<T>(this ZObjectPool<T> pool) where T : class, IObjPooled => (RentInternal(pool) as T)!;

    public static void Recycle<T>(this ZObjectPool<T> pool, T? value) where T : class, IObjPooled => RecycleInternal(pool, value);

    /// <summary>Gives the object back and clears the caller's variable, so that it cannot be given back twice.</summary>
    public static void Return<T>(this ZObjectPool<T> pool, ref T? value) where T : class, IObjPooled
    {
        RecycleInternal(pool, value);
        value = null;
    }

    public static void DynamicRecycle(int poolIndex, IObjPooled? obj) => ZObjectPoolSharedTable.GetShared(poolIndex).DynamicRecycle(obj);

    /// <summary>Sets the counts, a negative maximum for no limit, and fills the pool up to its minimum if asked to.</summary>
    public static void SetPoolSize<T>(this ZObjectPool<T> pool, int minPoolCount, int maxPoolCount, bool initializeNow)
        where T : class, IObjPooled
    {
        var min = ZArrayPoolUtils.CalculateSize(Math.Max(minPoolCount, ZPoolConfig.MIN_OBJ_COUNT));
        pool.maxPoolCount_ = maxPoolCount < 0 ? maxPoolCount : Math.Max(min, Math.Max(maxPoolCount, ZPoolConfig.MAX_OBJ_COUNT));
        ZPoolBucketUtils.EnsureCapacity(pool.idle_, min);
        if (initializeNow)
            for (var missing = min - pool.idle_.Count; missing > 0; missing--)
                pool.idle_.Enqueue((T)Make(pool));
    }

    internal static IObjPooled RentInternal(ZObjectPoolBase pool)
    {
        if (!ZPoolBucketUtils.TryDequeue(pool.idle_, out var obj))
            obj = Make(pool);
        obj.OnRent();
        if (obj is IPooledRef counted)
            counted.Uid = Interlocked.Increment(ref pool.lastUid_);
        return obj;
    }

    internal static void RecycleInternal(ZObjectPoolBase pool, IObjPooled? value)
    {
        if (value == null)
            return;
        value.OnRecycle();
        if (value is IPooledRef counted)
            counted.Uid = 0;
        if (!ZPoolBucketUtils.TryEnqueue(pool.idle_, value, pool.maxPoolCount_))
            (value as IObjPooledEx)?.OnDelete();
    }

    static IObjPooled Make(ZObjectPoolBase pool)
    {
        var obj = pool.creator_ != null ? pool.creator_() : pool.Construct();
        (obj as IObjPooledEx)?.OnNew(pool);
        return obj;
    }
}
