using System.Numerics;
using System.Text;

namespace Zproto;

/// <summary>Encoded sizes of single values, without their tags.</summary>
public static class WireSize
{
    // A varint byte holds seven bits: (bits + 6) / 7, with the division done by a multiplication.
    public static int UInt64(ulong value) => ((64 - BitOperations.LeadingZeroCount(value | 1)) * 9 + 64) >> 6;

    public static int Int64(long value) => UInt64((ulong)value);

    public static int UInt32(uint value) => UInt64(value);

    public static int Int32(int value) => UInt64((ulong)value);

    public static int SInt32(int value) => UInt32(Fold(value));

    public static int SInt64(long value) => UInt64(Fold(value));

    public static int Bool(bool value) => 1;

    public static int Float(float value) => sizeof(float);

    /// <summary>A missing text counts as an empty one.</summary>
    public static int String(string? value) => Delimited(Encoding.UTF8.GetByteCount(value ?? ""));

    public static int Bytes(ByteString value) => Delimited(value.Length);

    public static int Message(IBufferMessage message) => Delimited(message.CalculateSize());

    /// <summary>Numbers near zero stay short, negative ones too.</summary>
    internal static uint Fold(int value) => (uint)(value << 1 ^ value >> 31);

    /// <inheritdoc cref="Fold(int)"/>
    internal static ulong Fold(long value) => (ulong)(value << 1 ^ value >> 63);

    /// <summary>A run of bytes together with the length in front of it.</summary>
    public static int Delimited(int length) => UInt32((uint)length) + length;
}
