/*
 * Holds a 128-bit XxHash128 value as two halves. Comparison looks at High first, and the text is
 * High then Low, zero-padded to 32 digits, so both sort alike.
 */
using System.IO.Hashing;

namespace VeltEngine;

public readonly record struct Hash128(ulong Low, ulong High) : IComparable<Hash128>
{
    /// <summary>Zero for no data.</summary>
    public static Hash128 Compute(ReadOnlySpan<byte> data)
    {
        if (data.IsEmpty)
            return default;
        var hash = XxHash128.HashToUInt128(data);
        return new((ulong)hash, (ulong)(hash >> 64));
    }

    public int CompareTo(Hash128 other) => High != other.High ? High.CompareTo(other.High) : Low.CompareTo(other.Low);

    public override string ToString() => $"{High:x16}{Low:x16}";
}
