/*
 * Runs a caller's action when a LocalAttrTunnelFlyComponent changes, by handing it on to the
 * inherited Watch.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[RegisterService]
public sealed class TunnelFlyComponentWatcherService(IPureEntityQuery<LocalAttrTunnelFlyComponent> query) : ComponentWatcherService<LocalAttrTunnelFlyComponent>(query), ITunnelFlyComponentWatcherService
{
    public DisposableProxy OnTunnelSpeedChanged(Action? action) => Watch<LocalAttrTunnelFlyComponent>(action);
}
