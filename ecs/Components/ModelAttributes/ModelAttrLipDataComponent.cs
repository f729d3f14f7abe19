/*
 * Frees lip data in order: cancel the load, release the asset, then clear the struct.
 */
using DAraz;
using ZResource;

namespace Orvex.ZGame;

public partial struct ModelAttrLipDataComponent : IDisposable
{
    public void Dispose()
    {
        // Ends a load under way too.
        ZCancelSource.Return(ref CancelSource);
        // Without loaded data there is no asset to release.
        if (BakeData != null)
            ZResLoader.Instance.ReleaseAsset(ref BakeData);
        this = default;
    }
}
