/*
 * Runs a caller's action when an AutoRunComponent changes, by handing it on to the inherited
 * Watch.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[RegisterService]
public sealed class AutoRunComponentWatcherService(IPureEntityQuery<AutoRunComponent> query) : ComponentWatcherService<AutoRunComponent>(query), IAutoRunComponentWatcherService
{
    public DisposableProxy OnAutoRunChanged(Action? action) => Watch<AutoRunComponent>(action);
}
