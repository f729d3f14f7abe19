using System.Numerics;

namespace DAraz.Pool.Collections;

/// <summary>Some of the places in a row, a bit each. Most rows need no more than the first word.</summary>
public struct PlaceSet
{
    const int Bits = 64;

    ulong first;
    ulong[]? others;

    readonly int Words => 1 + (others?.Length ?? 0);

    /// <param name="place">-1 is in none</param>
    public readonly bool Has(int place) => (WordAt((int)((uint)place / Bits)) >> place & 1) != 0;

    public void Add(int place) => Set(place, true);

    public void Set(int place, bool isIn)
    {
        if (place / Bits >= Words)
            Array.Resize(ref others, place / Bits);
        ref var word = ref place < Bits ? ref first : ref others![place / Bits - 1];
        word = isIn ? word | 1ul << place : word & ~(1ul << place);
    }

    public void Add(in PlaceSet more)
    {
        for (var place = more.FirstIn(more, 0); place >= 0; place = more.FirstIn(more, place + 1))
            Add(place);
    }

    public void Clear()
    {
        first = 0;
        others?.AsSpan().Clear();
    }

    /// <summary>The first place from this one on that is in both; -1 if there is none.</summary>
    public readonly int FirstIn(in PlaceSet other, int from)
    {
        for (var i = from / Bits; i < Words; i++, from = i * Bits)
            if ((WordAt(i) & other.WordAt(i)) >> from is var left and not 0)
                return from + BitOperations.TrailingZeroCount(left);
        return -1;
    }

    readonly ulong WordAt(int i) => i == 0 ? first : others is { } all && (uint)(i - 1) < (uint)all.Length ? all[i - 1] : 0;
}
