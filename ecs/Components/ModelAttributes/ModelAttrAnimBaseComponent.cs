/*
 * Gives back the base animation data and the pooled array of high-level entries.
 */
using DAraz.Pool;

namespace Orvex.ZGame;

public partial struct ModelAttrAnimBaseComponent : IDisposable
{
    public void Dispose()
    {
        // Entries are recycled while the array is still held; a null array counts as empty.
        foreach (var data in HighLevelAnimBaseArray ?? [])
            data?.Recycle();
        ZArrayPool<IObjPooled?>.Shared.Return(ref HighLevelAnimBaseArray, true);
        AnimBaseData?.Recycle();
        AnimBaseData = null;
    }
}
