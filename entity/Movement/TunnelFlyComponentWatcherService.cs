using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[RegisterService, ExportServiceToLua(nameof(TunnelFlyComponentWatcherService))]
public sealed class TunnelFlyComponentWatcherService(IPureEntityQuery<LocalAttrTunnelFlyComponent> query) : ComponentWatcherService<LocalAttrTunnelFlyComponent>(query)
{
    public DisposableProxy OnTunnelSpeedChanged(Action? action) => Watch<LocalAttrTunnelFlyComponent>(action);
}
