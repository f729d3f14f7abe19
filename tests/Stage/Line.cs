using System.Buffers.Binary;
using System.Net.Sockets;
using Quilmet.ZNet;

namespace Stages;

/// <summary>What lies between the client and its server. The thread that serves it has its turn whenever the machine lets it; tests wait for that.</summary>
static class Line
{
    const int LongestWait = 5000;

    static readonly Func<bool> isRead = () => !Looper.Connections.OfType<ZTcpConnection>().Any(HasUnread);

    static ZNetLooper Looper => (ZNetLooper)ZNetCtrl.Instance.GetLooper();

    /// <summary>Returns when all that was sent over TCP is where it belongs.</summary>
    public static void Settle() => Looper.Loop.AwaitRest(isRead, LongestWait);

    /// <summary>The system counts what has arrived, and the client what it has taken of it.</summary>
    static bool HasUnread(ZTcpConnection connection)
    {
        const int tcpInfo = 11, received = 128, size = received + sizeof(long);
        Span<byte> info = stackalloc byte[size];
        try
        {
            return connection.Client.Socket is { } socket && socket.GetRawSocketOption((int)SocketOptionLevel.Tcp, tcpInfo, info) == size
                && BinaryPrimitives.ReadInt64LittleEndian(info[received..]) > connection.Client.Taken;
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            return false;
        }
    }
}
