/*
 * Gives one archetype's collection entry points typed to T, which check the entity and then use
 * the base class's Add and Remove.
 */
using System.Diagnostics;
using Tiderun;
using VeltEngine.Container;

namespace Orvex.ZGame.Pure;

/// <summary>The collection of one archetype. It serves the archetype from its construction until it is disposed.</summary>
public sealed class ZPureEntityCollection<T>(IPureArchetype<T> archetype, EventFactory eventFactory)
    : ZPureEntityCollection(archetype, eventFactory), IPureEntityCollection<T>, IInitializable where T : ZPureEntity
{
    public void Initialize() { }

    public void Add(T entity)
    {
        AssertEntity(entity);
        // The cast picks the base overload; without it this method would call itself without end.
        Add((ZPureEntity)entity);
    }

    public void Remove(T entity)
    {
        AssertEntity(entity);
        Remove((ZPureEntity)entity);
    }

    [Conditional("DEBUG")]
    public static void AssertEntity(ZPureEntity entity)
    {
        // Compares the exact class, so an instance of a subclass of T fails too.
        if (entity.GetType() != typeof(T))
            throw new InvalidOperationException($"Entity {entity} is not of type {typeof(T).FullName}");
    }
}
