/*
 * Lets Lua scripts watch the local attribute state of the player entity.
 */
using Orvex.ZGame.DI;

namespace Orvex.ZGame;

[ExportServiceToLua("PlayerAttrStateComponentWatcherService")]
public interface IPlayerAttrStateComponentWatcherService
{
    DisposableProxy OnLocalAttrStateChanged(Action? action);
}
