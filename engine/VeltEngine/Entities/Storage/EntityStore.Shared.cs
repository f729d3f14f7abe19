/*
 * Keeps each shared component value once and lets chunks refer to it by number. ValuesOf finds or
 * makes the table of a type, NumberOf turns a value into its number, and SharedOf goes the other
 * way through the chunk's Shared array. As all entities of a chunk have the same numbers, setting
 * another value for one entity means moving it to another chunk. NumberOf appends to the table, so
 * numbers given out earlier keep their meaning.
 */
namespace VeltEngine.Entities;

// Values that whole chunks have in common.
unsafe partial class EntityStore
{
    abstract class SharedValues(int component)
    {
        public int Component => component;
    }

    /// <summary>Each value once; its place is its number, and number 0 is the plain one.</summary>
    sealed class SharedValues<T>(int component) : SharedValues(component) where T : unmanaged
    {
        public readonly List<T> Values = [default];
        public readonly Dictionary<T, int> Numbers = new() { [default] = 0 };
    }

    public T GetShared<T>(Entity e) where T : unmanaged, ISharedComponent
    {
        var chunk = Find(e, ComponentInfo<T>.Value, out _, out _);
        return SharedOf<T>(chunk);
    }

    public void SetShared<T>(Entity e, in T v) where T : unmanaged, ISharedComponent
    {
        var chunk = Find(e, ComponentInfo<T>.Value, out _, out _);
        SetShared(e, chunk, ComponentInfo<T>.Value, NumberOf(v));
    }

    /// <summary>The number that stands for a value in <see cref="SetShared(Entity, ComponentInfo, int)"/>.</summary>
    internal int NumberOf<T>(in T v) where T : unmanaged
    {
        var all = ValuesOf<T>();
        if (all.Numbers.TryGetValue(v, out var number))
            return number;
        all.Numbers.Add(v, number = all.Values.Count);
        all.Values.Add(v);
        return number;
    }

    internal void SetShared(Entity e, ComponentInfo component, int number) => SetShared(e, Find(e, component, out _, out _), component, number);

    void SetShared(Entity e, EntityChunk chunk, ComponentInfo component, int number)
    {
        var place = SharedPlace(chunk.Archetype, component);
        // Staying put avoids a needless move and a new Version.
        if (chunk.Shared[place] == number)
            return;
        // The chunk's own array stands for its other entities too, so the change is made in a
        // copy.
        Span<int> values = stackalloc int[chunk.Shared.Length];
        chunk.Shared.CopyTo(values);
        values[place] = number;
        Move(e, chunk.Archetype, values);
    }

    internal T SharedOf<T>(EntityChunk chunk) where T : unmanaged =>
        ValuesOf<T>().Values[chunk.Shared[SharedPlace(chunk.Archetype, ComponentInfo<T>.Value)]];

    SharedValues<T> ValuesOf<T>() where T : unmanaged
    {
        foreach (var values in shared)
            if (values.Component == ComponentInfo<T>.Index)
                return (SharedValues<T>)values;
        var made = new SharedValues<T>(ComponentInfo<T>.Index);
        shared.Add(made);
        return made;
    }

    /// <summary>
    /// Counts the shared types that come before the component, as Shared has entries for these
    /// only. In a set of plain, shared, plain, shared the last one gets 1. The archetype must have
    /// the component.
    /// </summary>
    static int SharedPlace(Archetype a, ComponentInfo component)
    {
        var place = 0;
        foreach (var other in a.Components)
            if (other == component)
                break;
            else if (other.IsShared)
                place++;
        return place;
    }
}
