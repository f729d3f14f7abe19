/*
 * Offers Lua a callback for changes of the auto-run state.
 */
using Orvex.ZGame.DI;

namespace Orvex.ZGame;

[ExportServiceToLua("AutoRunComponentWatcherService")]
public interface IAutoRunComponentWatcherService
{
    DisposableProxy OnAutoRunChanged(Action? action);
}
