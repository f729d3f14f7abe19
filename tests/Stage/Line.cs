using System.Buffers.Binary;
using System.Diagnostics;
using System.Net.Sockets;
using Quilmet.ZNet;

namespace Stages;

/// <summary>What lies between the client and its server. The thread that serves it has its turn whenever the machine lets it; tests wait for that.</summary>
static class Line
{
    const int LongestWaitSeconds = 5;

    static readonly Func<bool> isRead = () => !Looper.Connections.OfType<ZTcpConnection>().Any(HasUnread);

    static ZNetLooper Looper => (ZNetLooper)ZNetCtrl.Instance.GetLooper();

    /// <summary>Returns when all that was sent over TCP is where it belongs.</summary>
    public static void Settle()
    {
        for (var begin = Stopwatch.GetTimestamp(); !Looper.Loop.Rests(isRead) && Stopwatch.GetElapsedTime(begin).TotalSeconds < LongestWaitSeconds;)
            Thread.Yield();
    }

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
