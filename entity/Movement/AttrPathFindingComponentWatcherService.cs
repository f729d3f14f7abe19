using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[RegisterService, ExportServiceToLua(nameof(AttrPathFindingComponentWatcherService))]
public sealed class AttrPathFindingComponentWatcherService(IPureEntityQuery<PlayerEntityTag> query) : ComponentWatcherService<PlayerEntityTag>(query)
{
    public DisposableProxy OnLocalAttrStateChanged(Action? action) => Watch<AttrCanPathFindingComponent>(action);
}
