/*
 * Has a model's AnimComp play its current state when Follow reports its
 * ModelAttrAnimBaseComponent; models without an AnimComp are passed over.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Bodies play what their attributes say.</summary>
[RegisterService]
public sealed class AnimBaseAttrWatcherSystem : ZSystemBase
{
    public AnimBaseAttrWatcherSystem(IPureEntityQuery<ModelAttrAnimBaseComponent> query) =>
        query.Follow<ModelAttrAnimBaseComponent>(this, static model => model.GetZModelComp<AnimComp>()?.PlayCurrentState());
}
