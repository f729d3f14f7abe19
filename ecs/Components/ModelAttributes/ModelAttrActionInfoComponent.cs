using DAraz.Pool.Collections;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

public partial struct ModelAttrActionInfoComponent : IDisposable
{
    public void Dispose()
    {
        ZList<ActionClipInfo>.Return(ref Clips);
        ActionClipInfo.Return(ref LastEndClip);
        this = default;
    }
}
