using Tiderun;

namespace Orvex.ZGame.Pure;

/// <summary>A query that tells which entities join and leave it. The subscriptions to the collections are made when somebody first asks.</summary>
public abstract class ZPureEntityQueryBase<TAspect> : ZPureEntityQueryBase where TAspect : struct, IPureAspect<TAspect>
{
    readonly IDisposablePublisher<TAspect> _addPublisher;
    readonly IDisposablePublisher<TAspect> _removePublisher;
    readonly ISubscriber<TAspect> _onAddSubscriber;
    readonly ISubscriber<TAspect> _onRemoveSubscriber;
    bool isOnAddSubscribed;
    bool isOnRemoveSubscribed;

    private protected ZPureEntityQueryBase(IEnumerable<IPureEntityCollection> collections, EventFactory eventFactory)
    {
        (_addPublisher, _onAddSubscriber) = eventFactory.CreateEvent<TAspect>();
        (_removePublisher, _onRemoveSubscriber) = eventFactory.CreateEvent<TAspect>();
        foreach (var collection in collections)
            if (TAspect.IsOf(collection.Archetype))
                EntityCollections.Add(collection);
        AutoDispose(_addPublisher, _removePublisher);
    }

    /// <summary>Gets the entities that join after this property was first read.</summary>
    public ISubscriber<TAspect> OnAdd
    {
        get
        {
            if (!isOnAddSubscribed)
                foreach (var collection in EntityCollections)
                    ExtraDisposables.Push(collection.OnAdd.Subscribe(entity => _addPublisher.Publish(TAspect.Over(entity))));
            isOnAddSubscribed = true;
            return _onAddSubscriber;
        }
    }

    /// <summary>Gets the entities that leave after this property was first read.</summary>
    public ISubscriber<TAspect> OnRemove
    {
        get
        {
            if (!isOnRemoveSubscribed)
                foreach (var collection in EntityCollections)
                    ExtraDisposables.Push(collection.OnRemove.Subscribe(entity => _removePublisher.Publish(TAspect.Over(entity))));
            isOnRemoveSubscribed = true;
            return _onRemoveSubscriber;
        }
    }
}
