/*
 * Supplies the typed side of a pool: renting and recycling go to ZObjectPoolUtils, and Shared is
 * made on first use.
 */
namespace DAraz.Pool;

/// <summary>The pool of one class. Pooled classes keep their own in a static field, all others use <see cref="Shared"/>.</summary>
public sealed class ZObjectPool<T>(CreatorFunc? creator, int minPoolCount, int maxPoolCount)
    : ZObjectPoolBase(creator, minPoolCount, maxPoolCount)
    where T : class, IObjPooled
{
    static readonly Lock gLock_ = new();
    static volatile ZObjectPool<T>? shared_;

    public static ZObjectPool<T> Shared => shared_ ?? MakeShared();

    public override void DynamicRecycle(IObjPooled? obj) => ZObjectPoolUtils.RecycleInternal(this, obj);

    public override IObjPooled DynamicRent() => ZObjectPoolUtils.RentInternal(this);

    /// <summary>
    /// Accepts a non-public constructor, but it must be parameterless.
    /// </summary>
    internal override IObjPooled Construct() => (T)Activator.CreateInstance(typeof(T), nonPublic: true)!;

    static ZObjectPool<T> MakeShared()
    {
        lock (gLock_)
        {
            // Another thread may have made the pool while this one waited for the lock.
            if (shared_ == null)
            {
                var pool = new ZObjectPool<T>(null, 0, 0);
                // Registered before it is published, so whoever reads shared_ finds SharedIndex
                // already set.
                ZObjectPoolSharedTable.AddShared(pool);
                shared_ = pool;
            }
            return shared_;
        }
    }
}
