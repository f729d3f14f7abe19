/*
 * Subscribes to changes of AttrStateComponent and passes on those of one entity, until the caller
 * disposes the proxy.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Calls scripts when the state of one entity changes.</summary>
[RegisterService]
public sealed class AttrStateComponentServiceWrapper(IPureEntityQuery<AttrStateComponent> query) : ZSystemBase, IAttrStateComponentWatcherService
{
    public DisposableProxy OnAttrStateChanged(long entUuid, Action? action) => new(query.Subscribe<PureComponentChangedEvent<AttrStateComponent>>(change =>
    {
        // The query reports all its entities, so each event is compared by id; other kinds than
        // ZEntity never match.
        if (change.Aspect.Entity is ZEntity entity && entity.Uuid == entUuid)
            action?.Invoke();
    }));
}
