using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[RegisterService, ExportServiceToLua(nameof(PlayerAttrStateComponentWatcherService))]
public sealed class PlayerAttrStateComponentWatcherService(IPureEntityQuery<PlayerEntityTag> query) : ComponentWatcherService<PlayerEntityTag>(query)
{
    public DisposableProxy OnLocalAttrStateChanged(Action? action) => Watch<LocalAttrStateComponent>(action);
}
