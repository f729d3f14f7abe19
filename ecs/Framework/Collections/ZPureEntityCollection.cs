/*
 * Keeps the entities of one archetype in a row and announces additions and removals through OnAdd
 * and OnRemove. The constructor enters the collection in its archetype, where entities look it up
 * to add or remove themselves. Dispose ends the publishers, then empties the row and gives up the
 * place in the archetype.
 */
using Tiderun;

namespace Orvex.ZGame.Pure;

/// <summary>What the collections of all archetypes have in common.</summary>
public abstract partial class ZPureEntityCollection : IPureEntityCollection, IDisposable
{
    readonly IDisposablePublisher<ZPureEntity> _addPublisher;
    readonly IDisposablePublisher<ZPureEntity> _removePublisher;
    readonly EntityRow _entities = new();
    readonly EventFactory _eventFactory;

    private protected ZPureEntityCollection(IPureArchetype archetype, EventFactory eventFactory)
    {
        (_addPublisher, OnAdd) = eventFactory.CreateEvent<ZPureEntity>();
        (_removePublisher, OnRemove) = eventFactory.CreateEvent<ZPureEntity>();
        Archetype = archetype;
        _eventFactory = eventFactory;
        archetype.SetEntityCollection(this);
    }

    public IPureArchetype Archetype { get; }

    public ISubscriber<ZPureEntity> OnAdd { get; }

    public ISubscriber<ZPureEntity> OnRemove { get; }

    public IPureEntityCollection.Enumerator GetEnumerator() => new(_entities);

    public void Add(ZPureEntity entity)
    {
        _entities.Add(entity.PureComponents);
        // Published after the row was changed, as in Remove.
        _addPublisher.Publish(entity);
    }

    public void Remove(ZPureEntity entity)
    {
        _entities.Remove(entity.PureComponents);
        _removePublisher.Publish(entity);
    }

    /// <summary>
    /// Publishes nothing, so OnRemove subscribers do not hear of entities dropped here.
    /// </summary>
    public void Clear() => _entities.Clear();

    public void Dispose()
    {
        _addPublisher.Dispose();
        _removePublisher.Dispose();
        // Types without a subscriber leave empty slots, whose null publisher is passed over.
        foreach (var (publisher, _) in _pubSubList)
            (publisher as IDisposable)?.Dispose();
        Clear();
        // The next scope's collection may stand there already.
        if (Archetype.EntityCollection == this)
            Archetype.SetEntityCollection(null);
    }
}
