using Tiderun;

namespace Orvex.ZGame.Pure;

/// <summary>A query that tells which entities join and leave it. Channels and subscriptions to the collections are made when somebody first asks.</summary>
public abstract class ZPureEntityQueryBase<TAspect> : ZPureEntityQueryBase where TAspect : struct, IPureAspect<TAspect>
{
    readonly EventFactory eventFactory;
    ISubscriber<TAspect>? onAdd, onRemove;

    private protected ZPureEntityQueryBase(IEnumerable<IPureEntityCollection> collections, EventFactory eventFactory)
    {
        this.eventFactory = eventFactory;
        foreach (var collection in collections)
            if (TAspect.IsOf(collection.Archetype))
                EntityCollections.Add(collection);
    }

    /// <summary>Gets the entities that join after this property was first read.</summary>
    public ISubscriber<TAspect> OnAdd => onAdd ??= Tell(static collection => collection.OnAdd);

    /// <summary>Gets the entities that leave after this property was first read.</summary>
    public ISubscriber<TAspect> OnRemove => onRemove ??= Tell(static collection => collection.OnRemove);

    ISubscriber<TAspect> Tell(Func<IPureEntityCollection, ISubscriber<ZPureEntity>> changesOf)
    {
        var (publisher, subscriber) = eventFactory.CreateEvent<TAspect>();
        AutoDispose(publisher);
        foreach (var collection in EntityCollections)
            ExtraDisposables.Push(changesOf(collection).Subscribe(entity => publisher.Publish(TAspect.Over(entity))));
        return subscriber;
    }
}
