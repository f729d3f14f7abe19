using DAraz;

namespace Orvex.ZGame;

/// <summary>Counts who blocks which of 64 things. One is blocked as long as some source holds more blocks on it than it took back.</summary>
public sealed class ZIgnoreData
{
    public const int MaskNum = 64;

    /// <summary>Counters of the sources for each bit, made when the bit is blocked for the first time.</summary>
    readonly int[]?[] Data = new int[MaskNum][];

    public ZIgnoreData(int sourceNum)
    {
        if (sourceNum < 1)
            ZDebug.LogError("[ZIgnoreData] ignore data source should great than 0!");
        SourceNum = Math.Max(0, sourceNum);
    }

    public int SourceNum { get; }

    /// <summary>The blocked bits.</summary>
    public ulong Flag { get; private set; }

    /// <returns>Whether the source has now taken back more than it gave.</returns>
    public bool AddIgnore(int bit, int source, int num) => IsBit(bit) && AddIgnore(1ul << bit, source, num);

    /// <inheritdoc cref="AddIgnore(int, int, int)"/>
    public bool AddIgnore(ulong mask, int source, int num)
    {
        if ((uint)source >= (uint)SourceNum)
            return false;
        var isNegative = false;
        for (; mask != 0; mask &= mask - 1)
        {
            var bit = System.Numerics.BitOperations.TrailingZeroCount(mask);
            var counters = Data[bit] ??= new int[SourceNum];
            isNegative |= (counters[source] += num) < 0;
        }
        Refresh();
        return isNegative;
    }

    /// <summary>How often each source blocks a bit; empty if none ever did.</summary>
    public ReadOnlySpan<int> CountsOf(int bit) => Data[bit];

    public bool CheckIgnore(int bit) => IsBit(bit) && CheckIgnore(1ul << bit);

    public bool CheckIgnore(ulong mask) => (mask & Flag) != 0;

    public bool CheckIgnoreBySource(int bit, int source) =>
        IsBit(bit) && (uint)source < (uint)SourceNum && Data[bit] is { } counters && counters[source] > 0;

    public bool CheckIgnoreExcludeSource(int bit, int source) =>
        (uint)source < (uint)SourceNum && CheckIgnoreExcludeSource(bit, 1ul << source);

    public bool CheckIgnoreExcludeSource(int bit, ulong sourceMask)
    {
        if (!IsBit(bit) || Data[bit] is not { } counters)
            return false;
        for (var source = 0; source < counters.Length; source++)
            if (counters[source] > 0 && (sourceMask >> source & 1) == 0)
                return true;
        return false;
    }

    public void Clear() => ClearBySource(-1);

    public void ClearBySource(int sourceMask)
    {
        foreach (var counters in Data)
            for (var source = 0; source < counters?.Length; source++)
                if ((sourceMask >> source & 1) != 0)
                    counters[source] = 0;
        Refresh();
    }

    static bool IsBit(int bit) => (uint)bit < MaskNum;

    void Refresh()
    {
        Flag = 0;
        for (var bit = 0; bit < MaskNum; bit++)
            if (Data[bit].AsSpan().ContainsAnyInRange(1, int.MaxValue))
                Flag |= 1ul << bit;
    }
}
