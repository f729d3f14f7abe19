using Tiderun;

namespace Orvex.ZGame.Pure;

/// <summary>A query that tells which entities join and leave it. Channels and subscriptions to the collections are made when somebody first asks.</summary>
public abstract class ZPureEntityQueryBase<TAspect>(IEnumerable<IPureEntityCollection> collections, EventFactory eventFactory) : ZPureEntityQueryBase(collections)
    where TAspect : struct, IPureAspect<TAspect>
{
    ISubscriber<TAspect>? onAdd, onRemove;

    /// <summary>Gets the entities that join after this property was first read.</summary>
    public ISubscriber<TAspect> OnAdd => onAdd ??= Tell(static collection => collection.OnAdd);

    /// <summary>Gets the entities that leave after this property was first read.</summary>
    public ISubscriber<TAspect> OnRemove => onRemove ??= Tell(static collection => collection.OnRemove);

    private protected override bool IsOf(IPureArchetype archetype) => TAspect.IsOf(archetype);

    ISubscriber<TAspect> Tell(Func<IPureEntityCollection, ISubscriber<ZPureEntity>> changesOf)
    {
        var (publisher, subscriber) = eventFactory.CreateEvent<TAspect>();
        AutoDispose(publisher);
        foreach (var collection in EntityCollections)
            ExtraDisposables.Push(changesOf(collection).Subscribe(entity => publisher.Publish(TAspect.Over(entity))));
        return subscriber;
    }
}
