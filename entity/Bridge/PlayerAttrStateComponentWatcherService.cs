/*
 * Reports changes of LocalAttrStateComponent on entities covered by the player tag query; the
 * caller ends the subscription through the proxy.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[RegisterService]
public sealed class PlayerAttrStateComponentWatcherService(IPureEntityQuery<PlayerEntityTag> query) : ComponentWatcherService<PlayerEntityTag>(query), IPlayerAttrStateComponentWatcherService
{
    public DisposableProxy OnLocalAttrStateChanged(Action? action) => Watch<LocalAttrStateComponent>(action);
}
