namespace VexorServer.Net;

/// <summary>The first byte of a datagram. The number of the channel follows the three bytes that all have in common.</summary>
enum DatagramKind : byte
{
    Data = 0,
    Connect = 2,
    ConnectAck = 3,
    Disconnect = 4,
    DisconnectAck = 5,

    /// <summary>Comes back as it is, from any sender.</summary>
    Ping = 6,
}
