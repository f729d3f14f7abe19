/*
 * Checks a range, then reads from raw memory at pointer + offset. The typed methods all go through
 * Read, while ReadBytes checks its own count and returns a span without copying. CheckRange, which
 * ZBlobReader uses as well, reduces offset and size to one required length for CheckSize. Only
 * numbers are compared, so the caller must pass a bufferSize that is really readable from pointer.
 */
using System.Runtime.CompilerServices;

namespace Orvex.Utility;

/// <summary>Reads single values at a place in memory, with no tag and no position that moves on.</summary>
public static unsafe class ZBlobReaderApi
{
    public static byte ReadByte(nint pointer, int offset, int bufferSize) => Read<byte>(pointer, offset, bufferSize);
    public static sbyte ReadSByte(nint pointer, int offset, int bufferSize) => Read<sbyte>(pointer, offset, bufferSize);
    /// <summary>
    /// Read as a byte, so that any value other than 0 counts as true.
    /// </summary>
    public static bool ReadBoolean(nint pointer, int offset, int bufferSize) => Read<byte>(pointer, offset, bufferSize) != 0;
    public static short ReadInt16(nint pointer, int offset, int bufferSize) => Read<short>(pointer, offset, bufferSize);
    public static ushort ReadUInt16(nint pointer, int offset, int bufferSize) => Read<ushort>(pointer, offset, bufferSize);
    public static int ReadInt32(nint pointer, int offset, int bufferSize) => Read<int>(pointer, offset, bufferSize);
    public static uint ReadUInt32(nint pointer, int offset, int bufferSize) => Read<uint>(pointer, offset, bufferSize);
    public static long ReadInt64(nint pointer, int offset, int bufferSize) => Read<long>(pointer, offset, bufferSize);
    public static ulong ReadUInt64(nint pointer, int offset, int bufferSize) => Read<ulong>(pointer, offset, bufferSize);
    public static float ReadSingle(nint pointer, int offset, int bufferSize) => Read<float>(pointer, offset, bufferSize);
    public static double ReadDouble(nint pointer, int offset, int bufferSize) => Read<double>(pointer, offset, bufferSize);

    /// <summary>A view; it lives as long as the buffer.</summary>
    public static ReadOnlySpan<byte> ReadBytes(nint pointer, int offset, int bufferSize, int count)
    {
        // CheckRange would miss a negative count: with bufferSize 8, offset 4 and count -2 the
        // required size is 2, which passes.
        ArgumentOutOfRangeException.ThrowIfNegative(count);
        CheckRange(bufferSize, offset, count);
        return new((byte*)pointer + offset, count);
    }

    /// <summary>
    /// A range that ends exactly at the end of the buffer passes: 4 bytes at offset 4 need 8 of 8.
    /// At offset 5 they need 9, and it throws.
    /// </summary>
    public static void CheckSize(int bufferSize, long requiredSize)
    {
        if (bufferSize < requiredSize)
            throw new IndexOutOfRangeException("BlobReader: buffer size is not enough");
    }

    /// <summary>In 64 bits, since offset and size come from outside; a negative offset lies in no buffer.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal static void CheckRange(int bufferSize, int offset, int size) =>
        CheckSize(bufferSize, offset < 0 ? long.MaxValue : (long)offset + size);

    static T Read<T>(nint pointer, int offset, int bufferSize) where T : unmanaged
    {
        // Must precede the read, since a pointer access has no bounds check of its own.
        CheckRange(bufferSize, offset, sizeof(T));
        // The offset may be any number, so the value need not be aligned for T. Its bytes are
        // taken in the machine's own order.
        return Unsafe.ReadUnaligned<T>((byte*)pointer + offset);
    }
}
