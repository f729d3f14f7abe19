using System.Diagnostics.CodeAnalysis;

namespace DAraz.Pool;

/// <summary>
/// Renting from object pools and giving back, from any thread.
/// Creators and hooks run outside a pool's lock: they may be slow, and may use pools themselves.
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
        int missing;
        using (pool.lock_.Enter())
        {
            pool.minPoolCount_ = min;
            pool.maxPoolCount_ = maxPoolCount < 0 ? maxPoolCount : Math.Max(min, Math.Max(maxPoolCount, ZPoolConfig.MAX_OBJ_COUNT));
            if (pool.objPool_ == null || pool.objPool_.Length < min)
                SetCapacity(pool, min);
            missing = initializeNow ? min - pool.size_ : 0;
        }
        for (; missing > 0; missing--)
        {
            var made = (T)Make(pool);
            using (pool.lock_.Enter())
                Store(pool, made);
        }
    }

    internal static IObjPooled RentInternal(ZObjectPoolBase pool)
    {
        if (!TryGetFromPool(pool, out var obj))
            obj = Make(pool);
        obj.OnRent();
        if (obj is IPooledRef counted)
            using (pool.lock_.Enter())
                counted.Uid = pool.uidGenerator_.GenerateId();
        return obj;
    }

    internal static void RecycleInternal(ZObjectPoolBase pool, IObjPooled? value)
    {
        if (value == null)
            return;
        value.OnRecycle();
        if (value is IPooledRef counted)
            counted.Uid = 0;

        bool kept;
        if (pool.singleThreadUsage_)
            kept = TryStore(pool, value);
        else
            using (pool.lock_.Enter())
                kept = TryStore(pool, value);
        if (!kept)
            (value as IObjPooledEx)?.OnDelete();
    }

    static IObjPooled Make(ZObjectPoolBase pool)
    {
        var obj = pool.creator_ != null ? pool.creator_() : pool.Construct();
        (obj as IObjPooledEx)?.OnNew(pool);
        return obj;
    }

    static bool TryGetFromPool(ZObjectPoolBase pool, [NotNullWhen(true)] out IObjPooled? obj)
    {
        if (pool.singleThreadUsage_)
            return (obj = Take(pool)) != null;
        using (pool.lock_.Enter())
            return (obj = Take(pool)) != null;
    }

    static IObjPooled? Take(ZObjectPoolBase pool)
    {
        if (pool.size_ == 0)
            return null;
        ref var slot = ref pool.objPool_![pool.head_];
        var obj = slot.Object;
        slot.Object = null;
        pool.size_--;
        Ring.MoveNext(pool.objPool_, ref pool.head_);
        return obj;
    }

    static bool TryStore(ZObjectPoolBase pool, IObjPooled value)
    {
        // Unsigned, so that a negative maximum is none.
        if ((uint)pool.size_ >= (uint)pool.maxPoolCount_)
            return false;
        Store(pool, value);
        return true;
    }

    static void Store(ZObjectPoolBase pool, IObjPooled value)
    {
        if (pool.objPool_ == null)
            SetCapacity(pool, pool.minPoolCount_);
        else if (pool.size_ == pool.objPool_.Length)
            SetCapacity(pool, pool.size_ * 2);
        pool.objPool_![pool.tail_].Object = value;
        Ring.MoveNext(pool.objPool_, ref pool.tail_);
        pool.size_++;
    }

    static void SetCapacity(ZObjectPoolBase pool, int newCapacity)
    {
        pool.objPool_ = Ring.Grown(pool.objPool_, pool.head_, pool.size_, newCapacity);
        pool.head_ = 0;
        pool.tail_ = pool.size_;
    }
}
