using Orvex.ZGame.Pure;
using VeltEngine.Container;

namespace Orvex.ZGame.DI;

partial class GameScopeSetup__Generated__PureEntities
{
    // Storages are made without the container and find their notifier in the registry.
    static void RegisterNotifier<TStorage, TNotifier>(IContainerBuilder builder)
        where TStorage : ZPureComponentStorage where TNotifier : IPureComponentStorageNotifier
    {
        builder.Register(typeof(TNotifier), Lifetime.Singleton);
        builder.OnBuilt(scope => ZPureComponentStorageNotifierRegistry<TStorage>.Notifier = scope.Resolve<TNotifier>());
    }
}
