using System.Runtime.CompilerServices;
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
    public struct Enumerator
    {
        readonly EntityRow row;
        int next;

        internal Enumerator(EntityRow row) => this.row = row;

        public readonly ZPureEntity Current => Storage?.Entity!;

        internal ZPureComponentStorage? Storage { readonly get; private set; }

        // It must inline into the loops of systems and touch nothing but the next entity there.
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public bool MoveNext()
        {
            var last = Storage;
            var places = row.Places;
            if ((uint)next < (uint)places.Length && places[next] is { } entity && (last == null || last.place == next))
            {
                Storage = entity;
                next++;
                return true;
            }
            Storage = row.After(last, next);
            if (Storage == null)
                return false;
            next = Storage.place;
            return true;
        }
    }
}

public interface IPureEntityCollection<in T> : IPureEntityCollection where T : ZPureEntity
{
    void Add(T entity);

    void Remove(T entity);
}
