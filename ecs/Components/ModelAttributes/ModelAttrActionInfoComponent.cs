/*
 * Returns the pooled clip list and last ended clip, then clears what remains.
 */
using DAraz.Pool.Collections;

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
