/*
 * Returns both pooled dictionaries of clip indexes, keyed by head layer, then resets the whole
 * struct to default.
 */
using DAraz.Pool.Collections;
using Orvex.ZAnim;

namespace Orvex.ZGame;

public partial struct ModelAttrEmoteInfoComponent : IDisposable
{
    public void Dispose()
    {
        ZDictionary<EAnimHeadLayerBase, int>.Return(ref PlayingClipIdx);
        ZDictionary<EAnimHeadLayerBase, int>.Return(ref TryPlayClipIdx);
        this = default;
    }
}
