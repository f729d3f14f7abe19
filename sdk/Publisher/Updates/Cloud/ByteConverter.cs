using System.Buffers.Binary;
using System.Text;

namespace Nimbra;

/// <summary>Between this machine's order of bytes and the library's, which is the network's.</summary>
public static class ByteConverter
{
    public static short ReverseEndian(short value) => BitConverter.IsLittleEndian ? BinaryPrimitives.ReverseEndianness(value) : value;
    public static ushort ReverseEndian(ushort value) => (ushort)ReverseEndian((short)value);
    public static int ReverseEndian(int value) => BitConverter.IsLittleEndian ? BinaryPrimitives.ReverseEndianness(value) : value;
    public static uint ReverseEndian(uint value) => (uint)ReverseEndian((int)value);
    public static long ReverseEndian(long value) => BitConverter.IsLittleEndian ? BinaryPrimitives.ReverseEndianness(value) : value;
    public static ulong ReverseEndian(ulong value) => (ulong)ReverseEndian((long)value);
    public static byte[]? String2Bytes(string? text) => text == null ? null : Encoding.UTF8.GetBytes(text);
}
