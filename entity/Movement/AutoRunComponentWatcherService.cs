using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[RegisterService, ExportServiceToLua(nameof(AutoRunComponentWatcherService))]
public sealed class AutoRunComponentWatcherService(IPureEntityQuery<AutoRunComponent> query) : ComponentWatcherService<AutoRunComponent>(query)
{
    public DisposableProxy OnAutoRunChanged(Action? action) => Watch<AutoRunComponent>(action);
}
