/*
 * Offers Lua a callback for changes of the tunnel speed.
 */
using Orvex.ZGame.DI;

namespace Orvex.ZGame;

[ExportServiceToLua("TunnelFlyComponentWatcherService")]
public interface ITunnelFlyComponentWatcherService
{
    DisposableProxy OnTunnelSpeedChanged(Action? action);
}
