namespace DAraz.Pool;

/// <summary>
/// The idle objects of a pool, in a ring that hands them out in the order in which they came back.
/// Its operations are those of <see cref="ZObjectPoolUtils"/>.
/// </summary>
public abstract class ZObjectPoolBase : IPool
{
    internal ShortLock lock_;
    internal readonly ZUniqueIdGenerator uidGenerator_ = new(1);
    internal readonly CreatorFunc? creator_;
    internal readonly bool singleThreadUsage_;
    internal int sharedIndex_ = -1;
    internal int minPoolCount_;
    internal int maxPoolCount_;
    internal Slot[]? objPool_;
    internal int size_;
    internal int head_;
    internal int tail_;

    protected ZObjectPoolBase(CreatorFunc? creator, int minPoolCount, int maxPoolCount, bool singleThreadUsage)
    {
        creator_ = creator;
        singleThreadUsage_ = singleThreadUsage;
        minPoolCount_ = Math.Max(minPoolCount, ZPoolConfig.MIN_OBJ_COUNT);
        maxPoolCount_ = Math.Max(minPoolCount_, Math.Max(maxPoolCount, ZPoolConfig.MAX_OBJ_COUNT));
    }

    public int SharedIndex => sharedIndex_;

    public abstract void DynamicRecycle(IObjPooled? obj);

    public abstract IObjPooled DynamicRent();

    /// <summary>Makes an object of the pool's type without a creator.</summary>
    internal abstract IObjPooled Construct();

    /// <summary>Arrays of references check the type of whatever is stored in them; arrays of this do not.</summary>
    internal struct Slot
    {
        public IObjPooled? Object;
    }
}
