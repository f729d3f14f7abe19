using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[RegisterService, ExportServiceToLua(nameof(PlayerAttrComponentWatcherService))]
public sealed class PlayerAttrComponentWatcherService(IPureEntityQuery<PlayerEntityTag> query) : ComponentWatcherService<PlayerEntityTag>(query)
{
    public DisposableProxy OnAttrVirtualPosChanged(Action? action) => Watch<LocalAttrVirtualPosComponent>(action);

    public DisposableProxy OnLocalAttrGlideChanged(Action? action) => Watch<LocalAttrGlideComponent>(action);
}
