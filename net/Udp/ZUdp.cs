using System.Buffers.Binary;

namespace Quilmet.ZNet;

/// <summary>The datagrams around KCP: a little-endian magic number with the kind in its lowest byte, then the channel id.</summary>
public static class ZUdp
{
    public const uint KcpDataMagicNumber = 0x12345600, RawDataMagicNumber = 0x12345601, ConnectMagicNumber = 0x12345602,
        ConnectAckMagicNumber = 0x12345603, DisconnectMagicNumber = 0x12345604, DisconnectAckMagicNumber = 0x12345605,
        RawPingMagicNumber = 0x12345606;

    public const int ConnectMsgSize = 20, AckConnectMsgSize = 12, DisconnectMsgSize = 12, RawPingMsgSize = 4, DataMsgHeaderSize = 12;

    /// <summary>Requests that nobody answers go out this often at once, against loss.</summary>
    internal const int Repeats = 4;

    public static readonly KcpSetting KcpSettingClient = new() { SendWindSize = 32, RecvWindSize = 128, Mtu = 512 };

    public struct KcpSetting
    {
        public ushort SendWindSize, RecvWindSize, Mtu;

        public readonly void WriteTo(Span<byte> span)
        {
            BinaryPrimitives.WriteUInt16LittleEndian(span, SendWindSize);
            BinaryPrimitives.WriteUInt16LittleEndian(span[2..], RecvWindSize);
            BinaryPrimitives.WriteUInt16LittleEndian(span[4..], Mtu);
        }
    }

    /// <summary>0 for what is too short to have one.</summary>
    internal static uint Magic(ReadOnlySpan<byte> datagram) =>
        BinaryPrimitives.TryReadUInt32LittleEndian(datagram, out var magic) ? magic : 0;

    internal static bool TryReadChannel(ReadOnlySpan<byte> datagram, out ulong channelId)
    {
        channelId = 0;
        return datagram.Length >= DataMsgHeaderSize && BinaryPrimitives.TryReadUInt64LittleEndian(datagram[4..], out channelId);
    }

    internal static void WriteHeader(Span<byte> datagram, uint magic, ulong channelId)
    {
        BinaryPrimitives.WriteUInt32LittleEndian(datagram, magic);
        BinaryPrimitives.WriteUInt64LittleEndian(datagram[4..], channelId);
    }
}
