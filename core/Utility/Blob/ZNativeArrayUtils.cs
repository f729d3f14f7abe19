using System.Runtime.CompilerServices;
using System.Text;
using VeltEngine;

namespace Orvex.Utility;

/// <summary>
/// Reads the values of packed data files one after another. The caller keeps the position; none of the reads leaves the
/// array, whatever stands in it.
/// </summary>
public static unsafe class ZNativeArrayUtils
{
    const int LastShift = 28;

    /// <summary>A view; it lives as long as the array.</summary>
    public static ReadOnlySpan<byte> ReadSpan(in NativeArray<byte> data, ref int position, int count) => new(Take(data, ref position, count), count);

    public static bool ReadBoolean(in NativeArray<byte> data, ref int position) => Read<byte>(data, ref position) != 0;
    public static byte ReadByte(in NativeArray<byte> data, ref int position) => Read<byte>(data, ref position);
    public static short ReadInt16(in NativeArray<byte> data, ref int position) => Read<short>(data, ref position);
    public static ushort ReadUInt16(in NativeArray<byte> data, ref int position) => Read<ushort>(data, ref position);
    public static int ReadInt32(in NativeArray<byte> data, ref int position) => Read<int>(data, ref position);
    public static uint ReadUInt32(in NativeArray<byte> data, ref int position) => Read<uint>(data, ref position);
    public static long ReadInt64(in NativeArray<byte> data, ref int position) => Read<long>(data, ref position);
    public static ulong ReadUInt64(in NativeArray<byte> data, ref int position) => Read<ulong>(data, ref position);
    public static float ReadSingle(in NativeArray<byte> data, ref int position) => Read<float>(data, ref position);
    public static double ReadDouble(in NativeArray<byte> data, ref int position) => Read<double>(data, ref position);
    public static Half ReadHalf(in NativeArray<byte> data, ref int position) => Read<Half>(data, ref position);

    /// <summary>Reads a number of 7 bits in a byte, lowest first, as long as the eighth is set.</summary>
    public static int read7BitEncodedInt(in NativeArray<byte> data, ref int position)
    {
        var result = 0;
        for (var shift = 0; shift <= LastShift; shift += 7)
        {
            var part = Read<byte>(data, ref position);
            result |= (part & 0x7F) << shift;
            if (part < 0x80)
                return result;
        }
        throw new FormatException("Format_Bad7BitInt32");
    }

    /// <summary>Reads a length and that many bytes of ASCII.</summary>
    public static string ReadString(in NativeArray<byte> data, ref int position)
    {
        var length = read7BitEncodedInt(data, ref position);
        return length == 0 ? "" : Encoding.ASCII.GetString(ReadSpan(data, ref position, length));
    }

    static T Read<T>(in NativeArray<byte> data, ref int position) where T : unmanaged =>
        Unsafe.ReadUnaligned<T>(Take(data, ref position, sizeof(T)));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static byte* Take(in NativeArray<byte> data, ref int position, int count)
    {
        var start = position;
        if (start < 0 || count < 0 || count > data.Length - start)
            Fail(count, start, data.Length);
        position = start + count;
        return data.Pointer + start;
    }

    static void Fail(int count, int position, int length) =>
        throw new ArgumentOutOfRangeException(null, $"read span error, count={count}, curPos={position}, validLen={length}");
}
