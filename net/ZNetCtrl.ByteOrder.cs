using System.Buffers.Binary;
using DAraz.Interface;

namespace Quilmet.ZNet;

// Numbers in network byte order, moved in and out of a buffer.
public sealed partial class ZNetCtrl
{
    public static short ReadInt16(IBuffer<byte> rb) => BinaryPrimitives.ReadInt16BigEndian(Take(rb, stackalloc byte[sizeof(short)]));

    public static ushort ReadUInt16(IBuffer<byte> rb) => (ushort)ReadInt16(rb);

    public static int ReadInt32(IBuffer<byte> rb) => BinaryPrimitives.ReadInt32BigEndian(Take(rb, stackalloc byte[sizeof(int)]));

    public static uint ReadUInt32(IBuffer<byte> rb) => (uint)ReadInt32(rb);

    public static long ReadInt64(IBuffer<byte> rb) => BinaryPrimitives.ReadInt64BigEndian(Take(rb, stackalloc byte[sizeof(long)]));

    public static ulong ReadUInt64(IBuffer<byte> rb) => (ulong)ReadInt64(rb);

    public static void WriteInt16(IBuffer<byte> rb, short v)
    {
        Span<byte> bytes = stackalloc byte[sizeof(short)];
        BinaryPrimitives.WriteInt16BigEndian(bytes, v);
        Check(rb.Write(bytes), bytes.Length);
    }

    public static void WriteUInt16(IBuffer<byte> rb, ushort v) => WriteInt16(rb, (short)v);

    public static void WriteInt32(IBuffer<byte> rb, int v)
    {
        Span<byte> bytes = stackalloc byte[sizeof(int)];
        BinaryPrimitives.WriteInt32BigEndian(bytes, v);
        Check(rb.Write(bytes), bytes.Length);
    }

    public static void WriteUInt32(IBuffer<byte> rb, uint v) => WriteInt32(rb, (int)v);

    public static void WriteInt64(IBuffer<byte> rb, long v)
    {
        Span<byte> bytes = stackalloc byte[sizeof(long)];
        BinaryPrimitives.WriteInt64BigEndian(bytes, v);
        Check(rb.Write(bytes), bytes.Length);
    }

    public static void WriteUInt64(IBuffer<byte> rb, ulong v) => WriteInt64(rb, (long)v);

    static Span<byte> Take(IBuffer<byte> rb, Span<byte> bytes)
    {
        Check(rb.Read(bytes), bytes.Length);
        return bytes;
    }

    static void Check(int moved, int wanted)
    {
        if (moved != wanted)
            throw new ArgumentException("ring buffer is not enough");
    }
}
