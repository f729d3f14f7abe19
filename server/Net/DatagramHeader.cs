/*
 * Writes and reads the little-endian header of datagrams: a number that holds a fixed mark and the
 * kind, then the channel in eight bytes.
 */
using System.Buffers.Binary;

namespace VexorServer.Net;

static class DatagramHeader
{
    public const int Size = 12, PingSize = 4;

    const uint Magic = 0x12345600;

    public static byte[] Write(DatagramKind kind, ulong channel)
    {
        var header = new byte[Size];
        BinaryPrimitives.WriteUInt32LittleEndian(header, Magic + (uint)kind);
        BinaryPrimitives.WriteUInt64LittleEndian(header.AsSpan(4), channel);
        return header;
    }

    public static bool TryRead(ReadOnlySpan<byte> datagram, out DatagramKind kind, out ulong channel)
    {
        (kind, channel) = (0, 0);
        // The kind is the lowest byte and is masked off before comparing: a ping begins with
        // 0x12345606.
        if (datagram.Length < PingSize || (BinaryPrimitives.ReadUInt32LittleEndian(datagram) & ~0xFFu) != Magic)
            return false;
        kind = (DatagramKind)datagram[0];
        // Only a ping may be too short for a channel, which then stays 0.
        if (datagram.Length < Size)
            return kind == DatagramKind.Ping;
        channel = BinaryPrimitives.ReadUInt64LittleEndian(datagram[4..]);
        return true;
    }
}
