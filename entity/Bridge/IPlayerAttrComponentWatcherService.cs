/*
 * Lets Lua scripts watch the virtual position of the player entity.
 */
using Orvex.ZGame.DI;

namespace Orvex.ZGame;

[ExportServiceToLua("PlayerAttrComponentWatcherService")]
public interface IPlayerAttrComponentWatcherService
{
    DisposableProxy OnAttrVirtualPosChanged(Action? action);
}
