using Tiderun;

namespace Orvex.ZGame.Pure;

/// <summary>A component whose changes are announced, as storages hold it.</summary>
public struct ZPureNotifyComponentWrapper<T> where T : struct
{
    static readonly Action<ZPureEntity, object, object> Callback = Deliver;
    static readonly Action<object> GiveUp = accessor => ((IPureComponentAccessor<T>)accessor).AfterNotify();

    public T Value;
    public ZPureNotifyComponentWrapperCore Core;

    public void OnChanged(
        ZPureEntity entity,
        IPureComponentAccessor<T> accessor,
        WriteNotify notifyType,
        IPublisher<PureComponentChangedEvent<T>> publisher,
        IPublisher<ZPureWriteDelayEvent> delayPublisher)
    {
        // Nobody is told of changes before the entity is complete or after it left play.
        ref readonly var lifetime = ref entity.PureComponents.Value;
        if (notifyType == WriteNotify.Now && lifetime.IsAlive)
        {
            var life = lifetime.Version;
            Core.AddPendingCounter(typeof(T));
            try
            {
                Announce(entity, publisher);
            }
            finally
            {
                // A listener may have ended this life, and with it the count.
                if (lifetime.Version == life)
                    Core.SubPendingCounter();
            }
        }
        else if (notifyType == WriteNotify.Delay && Core.PendingCounter <= 0 && lifetime.IsAlive)
        {
            Core.AddPendingCounter(typeof(T));
            delayPublisher.Publish(new()
            {
                Entity = entity,
                EntityVersion = lifetime.Version,
                Accessor = accessor,
                Publisher = publisher,
                Callback = Callback,
                Order = ComponentOrderData<T>.Order,
                GiveUp = GiveUp,
            });
        }
    }

    static void Deliver(ZPureEntity entity, object accessor, object publisher)
    {
        ref readonly var lifetime = ref entity.PureComponents.Value;
        var life = lifetime.Version;
        Announce(entity, (IPublisher<PureComponentChangedEvent<T>>)publisher);
        if (lifetime.Version == life)
            ((IPureComponentAccessor<T>)accessor).AfterNotify();
    }

    // Listeners of the component type come first, those of the entity's archetype second.
    static void Announce(ZPureEntity entity, IPublisher<PureComponentChangedEvent<T>> publisher)
    {
        var change = new PureComponentChangedEvent<T> { Aspect = entity.TryGetAspect<T>()!.Value };
        publisher.Publish(change);
        entity.Archetype.EntityCollection!.Publish(in change);
    }
}
