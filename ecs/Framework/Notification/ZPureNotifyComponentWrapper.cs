using System.Runtime.CompilerServices;
using Tiderun;

namespace Orvex.ZGame.Pure;

/// <summary>A component whose changes are announced, as storages hold it.</summary>
public struct ZPureNotifyComponentWrapper<T> where T : struct
{
    static readonly Action<ZPureEntity, object, object> Callback = Deliver;
    static readonly Action<object> GiveUp = accessor => Unsafe.As<IPureComponentAccessor<T>>(accessor).AfterNotify();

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
        var storage = entity.PureComponents;
        ref readonly var lifetime = ref storage.Value;
        if (!lifetime.IsAlive)
            return;
        if (notifyType == WriteNotify.Now)
        {
            var life = lifetime.Version;
            Core.AddPendingCounter(typeof(T));
            try
            {
                Announce(storage, publisher);
            }
            finally
            {
                // A listener may have ended this life, and with it the count.
                if (lifetime.Version == life)
                    Core.SubPendingCounter();
            }
        }
        else if (notifyType == WriteNotify.Delay && Core.PendingCounter <= 0)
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

    // Both objects come from a call of OnChanged above. A cast of the accessor would search all that the storage holds.
    static void Deliver(ZPureEntity entity, object accessor, object publisher)
    {
        ref readonly var lifetime = ref entity.PureComponents.Value;
        var life = lifetime.Version;
        Announce(entity.PureComponents, Unsafe.As<IPublisher<PureComponentChangedEvent<T>>>(publisher));
        if (lifetime.Version == life)
            Unsafe.As<IPureComponentAccessor<T>>(accessor).AfterNotify();
    }

    // Listeners of the component type come first, those of the entity's archetype second.
    static void Announce(ZPureComponentStorage storage, IPublisher<PureComponentChangedEvent<T>> publisher)
    {
        var change = new PureComponentChangedEvent<T> { Aspect = new(storage) };
        publisher.Publish(change);
        storage.archetype!.EntityCollection!.Publish(in change);
    }
}
