/*
 * Passes a callback to Watch of the base class, for AttrCanPathFindingComponent on the entities
 * that the PlayerEntityTag query covers.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[RegisterService]
public sealed class AttrPathFindingComponentWatcherService(IPureEntityQuery<PlayerEntityTag> query) : ComponentWatcherService<PlayerEntityTag>(query), IAttrPathFindingComponentWatcherService
{
    public DisposableProxy OnLocalAttrStateChanged(Action? action) => Watch<AttrCanPathFindingComponent>(action);
}
