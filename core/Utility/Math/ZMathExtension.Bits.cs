using System.Runtime.CompilerServices;
using DAraz.Pool.Collections;

namespace Orvex.Utility;

/// <summary>Bits are numbered modulo 64, in 32-bit masks too, which count as widened with their sign.</summary>
partial class ZMathExtension
{
    const int FieldsPerWord = 16, FieldBits = 4;

    public static bool IsBitSet(long number, int position) => (number >> position & 1) != 0;
    public static bool IsBitSet(int number, int position) => IsBitSet((long)number, position);
    public static bool IsBitSet<T>(long number, T position) where T : struct, Enum => IsBitSet(number, IndexOf(position));
    public static bool IsBitSet<T>(int number, T position) where T : struct, Enum => IsBitSet(number, IndexOf(position));

    public static void SetBit(ref long mask, int position, bool value)
    {
        var bit = 1L << position;
        mask = value ? mask | bit : mask & ~bit;
    }

    public static void SetBit(ref int mask, int position, bool value)
    {
        long wide = mask;
        SetBit(ref wide, position, value);
        mask = (int)wide;
    }

    public static void SetBit<T>(ref long mask, T position, bool value) where T : struct, Enum => SetBit(ref mask, IndexOf(position), value);
    public static void SetBit<T>(ref int mask, T position, bool value) where T : struct, Enum => SetBit(ref mask, IndexOf(position), value);

    static int IndexOf<T>(T value) where T : struct, Enum => Unsafe.SizeOf<T>() switch
    {
        1 => Unsafe.BitCast<T, byte>(value),
        2 => Unsafe.BitCast<T, ushort>(value),
        4 => Unsafe.BitCast<T, int>(value),
        _ => (int)Unsafe.BitCast<T, long>(value),
    };

    /// <summary>
    /// Where a field of 4 bits lies in a list of words: the word, and the shift in it. Fields are numbered from 1, and the
    /// first is the highest of its word. A missing one is at (-1, -1).
    /// </summary>
    public static (int, int) findShift(ZList<long> inputList, int n)
    {
        var word = (n - 1) / FieldsPerWord;
        return n < 1 || word >= inputList.Count ? (-1, -1) : (word, 64 - FieldBits - (n - 1) % FieldsPerWord * FieldBits);
    }

    public static int ExtractNthFourBitsFromLongList(ZList<long> inputList, int n) =>
        findShift(inputList, n) is (>= 0 and var word, var shift) ? (int)(inputList[word] >> shift) & 0xF : 0;

    public static void UpdateBitData(ZList<long> inputList, int data, (int, int) shift)
    {
        var (word, bits) = shift;
        if ((uint)word >= (uint)inputList.Count)
            throw new IndexOutOfRangeException();
        inputList[word] = inputList[word] & ~(0xFL << bits) | (data & 0xFL) << bits;
    }

    /// <summary>Grows the list when it does not reach to the field.</summary>
    public static void UpdateFourBitsFromLongList(ZList<long> inputList, int n, int data)
    {
        if (n < 1)
            return;
        if (findShift(inputList, n).Item1 < 0)
            while (inputList.Count <= n / FieldsPerWord)
                inputList.Add(0);
        UpdateBitData(inputList, data, findShift(inputList, n));
    }
}
