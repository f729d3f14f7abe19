using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Puts bodies on the layers that say who sees them.</summary>
[RegisterService]
public sealed class GoLayerAttrWatcherSystem : ZSystemBase
{
    public GoLayerAttrWatcherSystem(IPureEntityQuery<ModelAttrGoLayerComponent> query) =>
        query.Follow<ModelAttrGoLayerComponent>(this, static model => model.ModelGoComp?.Layer = model.GetAttrGoLayer());
}
