namespace VeltEngine.Entities;

/// <summary>A set of component types, and the chunks with all entities that have exactly these.</summary>
public sealed unsafe class Archetype
{
    const int Line = 64;

    readonly short[] places = new short[ComponentInfo.Count];
    readonly Dictionary<int, Archetype> neighbours = [];

    internal Archetype(ComponentInfo[] components)
    {
        Components = components;
        Offsets = new int[components.Length];
        BitOffsets = new int[components.Length];
        Array.Fill(places, (short)-1);
        var at = EntityChunk.Capacity * sizeof(Entity);
        for (var i = 0; i < components.Length; i++)
        {
            places[components[i].Index] = (short)i;
            Offsets[i] = at;
            at = Aligned(at + components[i].Size * EntityChunk.Capacity);
            BitOffsets[i] = at;
            if (components[i].IsEnableable)
                at += 2 * sizeof(ulong);
            at = Aligned(at);
            if (components[i].IsShared)
                SharedCount++;
        }
        Bytes = at;
    }

    internal ComponentInfo[] Components { get; }
    internal int[] Offsets { get; }
    internal int[] BitOffsets { get; }
    internal int Bytes { get; }
    internal int SharedCount { get; }
    internal List<EntityChunk> Chunks { get; } = [];

    /// <summary>Chunks that take further entities.</summary>
    internal List<EntityChunk> Open { get; } = [];

    /// <summary>-1 for a type that is not in the set.</summary>
    internal int PlaceOf(int component) => component < places.Length ? places[component] : -1;

    internal Archetype? Neighbour(int component) => neighbours.GetValueOrDefault(component);

    /// <summary>The set with one type more or less.</summary>
    internal void Connect(int component, Archetype other)
    {
        neighbours[component] = other;
        other.neighbours[component] = this;
    }

    static int Aligned(int at) => at + Line - 1 & -Line;
}
