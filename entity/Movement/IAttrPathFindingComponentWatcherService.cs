/*
 * Offers Lua a callback for changes of the path-finding state.
 */
using Orvex.ZGame.DI;

namespace Orvex.ZGame;

[ExportServiceToLua("AttrPathFindingComponentWatcherService")]
public interface IAttrPathFindingComponentWatcherService
{
    DisposableProxy OnLocalAttrStateChanged(Action? action);
}
