using Cutscene;
using DAraz.Pool.Collections;
using Orvex.ZAnim;
using Orvex.ZGame.Pure;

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
