using System.Numerics;

namespace Zproto;

/// <summary>Some of the places of a <see cref="ZAttrLayout"/>, a bit each.</summary>
public struct AttrPlaces
{
    const int Bits = 64;

    ulong[]? words;

    public readonly bool Has(int place) => words is { } all && (uint)place / Bits < (uint)all.Length && (all[place / Bits] >> place & 1) != 0;

    public void Add(int place)
    {
        if (words == null || place / Bits >= words.Length)
            Array.Resize(ref words, place / Bits + 1);
        words[place / Bits] |= 1ul << place;
    }

    public void Add(in AttrPlaces others)
    {
        for (var place = others.FirstIn(others, 0); place >= 0; place = others.FirstIn(others, place + 1))
            Add(place);
    }

    public readonly void Clear() => Array.Clear(words ?? []);

    /// <summary>The first place from this one on that is in both; -1 if there is none.</summary>
    public readonly int FirstIn(in AttrPlaces other, int from)
    {
        for (var i = from / Bits; i < Math.Min(words?.Length ?? 0, other.words?.Length ?? 0); i++, from = i * Bits)
            if ((words![i] & other.words![i]) >> from is var left and not 0)
                return from + BitOperations.TrailingZeroCount(left);
        return -1;
    }
}
