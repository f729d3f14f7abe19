/*
 * Runs SetTransParent on a model's body when the query reports its parent attribute, then
 * refreshes the shadow; a missing body or shadow is skipped.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Hangs bodies on the models that they belong to.</summary>
[RegisterService]
public sealed class GoTransParentAttrWatcherSystem : ZSystemBase
{
    public GoTransParentAttrWatcherSystem(IPureEntityQuery<ZModelTag, ModelAttrGoParentComponent> query) =>
        query.Follow<ModelAttrGoParentComponent>(this, static model =>
        {
            model.ModelGoComp?.SetTransParent();
            model.ShadowComp?.Refresh();
        });
}
