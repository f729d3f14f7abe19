/*
 * Shows one EntityChunk together with the 128 bits that say which of its slots a query found.
 * EntityQuery makes it, and foreach yields slot indices that fit Entities and the columns, since
 * these span the whole chunk. The bits are a copy, so switching components on the way doesn't
 * change which slots come up. Spans taken from it are good only until entities are made, moved or
 * destroyed.
 */
using System.Numerics;

namespace VeltEngine.Entities;

/// <summary>Entities that lie side by side. Going through it gives the places of those that the query found.</summary>
public readonly unsafe struct Chunk
{
    readonly EntityStore store;
    readonly EntityChunk chunk;
    readonly ulong low, high;

    internal Chunk(EntityStore store, EntityChunk chunk, ulong low, ulong high) => (this.store, this.chunk, this.low, this.high) = (store, chunk, low, high);

    /// <summary>All that lie here, found or not.</summary>
    public int Count => chunk.Count;
    public int MatchCount => BitOperations.PopCount(low) + BitOperations.PopCount(high);
    public ReadOnlySpan<Entity> Entities => new(chunk.Entities, chunk.Count);

    public bool Has<T>() where T : unmanaged => chunk.Archetype.PlaceOf(ComponentInfo<T>.Index) >= 0;
    public Span<T> Column<T>() where T : unmanaged => new(chunk.Column(PlaceOf<T>()), chunk.Count);
    public T Shared<T>() where T : unmanaged, ISharedComponent => store.SharedOf<T>(chunk);
    public DynamicBuffer<T> Buffer<T>(int i) where T : unmanaged, IBufferElement => new((BufferHead*)chunk.Column(PlaceOf<T>()) + i);

    public bool IsEnabled<T>(int i) where T : unmanaged, IEnableable => chunk.IsOn(PlaceOf<T>(), i);
    public void SetEnabled<T>(int i, bool on) where T : unmanaged, IEnableable => chunk.Switch(PlaceOf<T>(), i, on);

    /// <summary>
    /// A missing type throws here, so that a place of -1 is not used to reach into the chunk's
    /// memory.
    /// </summary>
    int PlaceOf<T>() where T : unmanaged =>
        chunk.Archetype.PlaceOf(ComponentInfo<T>.Index) is var place and >= 0 ? place : throw new ArgumentException($"The chunk has no {typeof(T).Name}.");

    public Enumerator GetEnumerator() => new(low, high);

    public struct Enumerator(ulong low, ulong high)
    {
        public int Current { get; private set; }

        public bool MoveNext()
        {
            if (low != 0)
            {
                Current = BitOperations.TrailingZeroCount(low);
                // Clears the lowest set bit: low 0b1010 yields 1, becomes 0b1000, then yields 3.
                low &= low - 1;
                return true;
            }
            if (high == 0)
                return false;
            // Slots 64 to 127 lie in the second word, so its bit 6 is slot 70.
            Current = 64 + BitOperations.TrailingZeroCount(high);
            high &= high - 1;
            return true;
        }
    }
}
