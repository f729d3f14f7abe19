using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Calls scripts when a component changes. They keep what they get and end it themselves.</summary>
/// <typeparam name="TCommon">what the entities have in common that are watched</typeparam>
public abstract class ComponentWatcherService<TCommon>(IPureEntityQuery<TCommon> query) : ZSystemBase where TCommon : struct
{
    protected DisposableProxy Watch<T>(Action? action) where T : struct => new(query.Subscribe<PureComponentChangedEvent<T>>(_ => action?.Invoke()));
}
