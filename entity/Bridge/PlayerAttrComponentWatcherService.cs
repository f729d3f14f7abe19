/*
 * Watches components of the entities that the PlayerEntityTag query covers; the type given to
 * Watch chooses the component.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[RegisterService]
public sealed class PlayerAttrComponentWatcherService(IPureEntityQuery<PlayerEntityTag> query) : ComponentWatcherService<PlayerEntityTag>(query), IPlayerAttrComponentWatcherService
{
    public DisposableProxy OnAttrVirtualPosChanged(Action? action) => Watch<LocalAttrVirtualPosComponent>(action);

    /// <summary>
    /// Not part of the interface, so callers need the class itself.
    /// </summary>
    public DisposableProxy OnLocalAttrGlideChanged(Action? action) => Watch<LocalAttrGlideComponent>(action);
}
