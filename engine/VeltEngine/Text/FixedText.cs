using System.Buffers.Binary;
using System.Text;
using System.Text.Unicode;

namespace VeltEngine;

/// <summary>The form that all fixed strings share, also in files: two bytes of length, the text, and zeros, at least one.</summary>
static class FixedText
{
    const int Head = sizeof(ushort), Tail = 1;

    /// <summary>Never more than there is room for, whatever a file said.</summary>
    public static int LengthOf(ReadOnlySpan<byte> data) => Math.Min(BinaryPrimitives.ReadUInt16LittleEndian(data), MaxLength(data));

    public static void SetLength(Span<byte> data, int length)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan((uint)length, (uint)MaxLength(data), nameof(length));
        BinaryPrimitives.WriteUInt16LittleEndian(data, (ushort)length);
        data[(Head + length)..].Clear();
    }

    public static Span<byte> Bytes(Span<byte> data) => data.Slice(Head, LengthOf(data));

    public static void Write(Span<byte> data, string? text)
    {
        Utf8.FromUtf16(text, data.Slice(Head, MaxLength(data)), out _, out var length);
        SetLength(data, length);
    }

    public static string Read(ReadOnlySpan<byte> data) => Encoding.UTF8.GetString(Text(data));
    public static bool Same(ReadOnlySpan<byte> a, ReadOnlySpan<byte> b) => Text(a).SequenceEqual(Text(b));

    public static int Hash(ReadOnlySpan<byte> data) => (int)System.IO.Hashing.XxHash3.HashToUInt64(Text(data));

    static ReadOnlySpan<byte> Text(ReadOnlySpan<byte> data) => data.Slice(Head, LengthOf(data));
    static int MaxLength(ReadOnlySpan<byte> data) => data.Length - Head - Tail;
}
