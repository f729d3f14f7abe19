using System.Numerics;

namespace Orvex.Utility.Localization;

/// <summary>Positions of texts by their numbers, in one flat table.</summary>
sealed class TextIndex
{
    const uint Spread = 2654435769;

    // The number in the lower half, its position + 1 in the upper one. More than half of the slots are free.
    readonly ulong[] slots;
    readonly int shift;

    /// <param name="entries">number in the lower half, position in the upper one; of equal numbers the first counts</param>
    public TextIndex(ReadOnlySpan<ulong> entries)
    {
        var bits = BitOperations.Log2((uint)entries.Length + 1) + 2;
        shift = 32 - bits;
        slots = new ulong[1 << bits];
        foreach (var entry in entries)
        {
            var i = FirstSlot((int)entry);
            while (slots[i] != 0 && (int)slots[i] != (int)entry)
                i = Next(i);
            if (slots[i] == 0)
                slots[i] = entry + (1ul << 32);
        }
    }

    /// <summary>-1 when the number is not there.</summary>
    public int Find(int number)
    {
        for (var i = FirstSlot(number); ; i = Next(i))
        {
            var slot = slots[i];
            if ((int)slot == number || slot == 0)
                return (int)(slot >> 32) - 1;
        }
    }

    uint FirstSlot(int number) => (uint)number * Spread >> shift;

    uint Next(uint slot) => slot + 1 & (uint)(slots.Length - 1);
}
