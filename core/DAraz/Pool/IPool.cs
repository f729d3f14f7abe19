namespace DAraz.Pool;

/// <summary>A pool as seen by holders that do not know the type of its objects.</summary>
public interface IPool
{
    /// <summary>Index for <see cref="ZObjectPoolSharedTable.GetShared"/>, -1 for a pool that is not in the table.</summary>
    int SharedIndex { get; }

    void DynamicRecycle(IObjPooled? obj);

    IObjPooled DynamicRent();
}
