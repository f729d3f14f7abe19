using DAraz.Pool.Collections;
using Tiderun;

namespace Orvex.ZGame.Pure;

/// <summary>The living entities of one archetype, and the channels of what happens to them.</summary>
public interface IPureEntityCollection
{
    IPureArchetype Archetype { get; }

    /// <summary>Gets every entity that joined, when it already stands in the collection.</summary>
    ISubscriber<ZPureEntity> OnAdd { get; }

    /// <summary>Gets every entity that left, when it no longer stands in the collection.</summary>
    ISubscriber<ZPureEntity> OnRemove { get; }

    Enumerator GetEnumerator();

    IDisposable Subscribe<T>(Action<T> callback);

    void Publish<T>(in T evt);

    void Add(ZPureEntity entity);

    void Remove(ZPureEntity entity);

    /// <summary>Empties the collection without telling anybody.</summary>
    void Clear();

    /// <summary>
    /// Follows the living collection: it meets entities that join meanwhile, and ends where its current entity leaves.
    /// </summary>
    public struct Enumerator(ZRingListSlim<ZPureEntity> entities)
    {
        ZRingListSlim<ZPureEntity>.Enumerator _enumerator = entities.GetEnumerator();

        public readonly ZPureEntity Current => _enumerator.Current;

        public bool MoveNext() => _enumerator.MoveNext();
    }
}

public interface IPureEntityCollection<in T> : IPureEntityCollection where T : ZPureEntity
{
    void Add(T entity);

    void Remove(T entity);
}
