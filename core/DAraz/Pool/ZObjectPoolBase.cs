namespace DAraz.Pool;

/// <summary>The idle objects of one class. The operations of a pool are those of <see cref="ZObjectPoolUtils"/>.</summary>
public abstract class ZObjectPoolBase : IPool
{
    internal readonly CreatorFunc? creator_;
    internal readonly ZPoolBucket<IObjPooled> idle_;
    internal int sharedIndex_ = -1;
    internal int maxPoolCount_;
    internal ulong lastUid_;

    protected ZObjectPoolBase(CreatorFunc? creator, int minPoolCount, int maxPoolCount)
    {
        creator_ = creator;
        minPoolCount = Math.Max(minPoolCount, ZPoolConfig.MIN_OBJ_COUNT);
        maxPoolCount_ = Math.Max(minPoolCount, Math.Max(maxPoolCount, ZPoolConfig.MAX_OBJ_COUNT));
        idle_ = new(minPoolCount);
    }

    public int SharedIndex => sharedIndex_;

    public abstract void DynamicRecycle(IObjPooled? obj);

    public abstract IObjPooled DynamicRent();

    /// <summary>Makes an object of the pool's type without a creator.</summary>
    internal abstract IObjPooled Construct();
}
