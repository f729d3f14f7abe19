using System.Buffers.Binary;
using VeltEngine;
using VeltEngine.Net;

namespace Quilmet.ZNet;

/// <summary>Connects clients, starts connections, and closes what belongs to the network thread.</summary>
public static partial class ZNetExtensions
{
    /// <summary>Connects a TCP client, which then belongs to the caller.</summary>
    public static async VeltTask<NetTcpClient> TcpConnectAsync(this ZNetLooper looper, string host, int port, int timeoutMs)
    {
        var ip = await ResolveDnsAsync(host).ConfigureAwait(false);
        await looper.Yield();
        var connected = new VeltTaskSource<bool>();
        var client = new NetTcpClient(looper.Loop)
        {
            OnConnected = () => connected.TrySetResult(true),
            OnError = (text, _) => connected.TrySetException(new IOException(text)),
        };
        try
        {
            client.Connect(ip, port);
            await looper.WaitFor(connected, timeoutMs);
            return client;
        }
        catch
        {
            client.Dispose();
            throw;
        }
    }

    /// <summary>Gets a channel from the server. The client then belongs to the caller.</summary>
    public static async VeltTask<(NetUdpClient Client, ulong ChannelId)> ZUdpConnectAsync(this ZNetLooper looper, string host, int port, int timeoutMs)
    {
        var ip = await ResolveDnsAsync(host).ConfigureAwait(false);
        await looper.Yield();
        var acknowledged = new VeltTaskSource<ulong>();
        var client = new NetUdpClient(looper.Loop)
        {
            OnData = datagram =>
            {
                if (ZUdp.Magic(datagram) == ZUdp.ConnectAckMagicNumber && ZUdp.TryReadChannel(datagram, out var id))
                    acknowledged.TrySetResult(id);
            },
            OnError = (text, _) => acknowledged.TrySetException(new IOException(text)),
        };
        try
        {
            client.Connect(ip, port);
            client.Start();
            var request = ConnectRequest();
            for (var i = 0; i < ZUdp.Repeats; i++)
                client.Send(request);
            return (client, await looper.WaitFor(acknowledged, timeoutMs));
        }
        catch
        {
            client.Dispose();
            throw;
        }
    }

    /// <summary>Hands the connection to the network thread, which opens it.</summary>
    public static void Start(this IConnection conn) =>
        ((ZNetLooper)ZNetCtrl.Instance.GetLooper()).AddLoopEvent(new(EventType.Connect, conn.Uuid, conn));

    static async VeltTask<T> WaitFor<T>(this ZNetLooper looper, VeltTaskSource<T> source, int timeoutMs)
    {
        var timeout = looper.Timer.Schedule(static s => s.TrySetException(new TimeoutException("connect timeout")), source, (ulong)timeoutMs);
        try
        {
            return await source.Task;
        }
        finally
        {
            looper.Timer.Cancel(ref timeout);
        }
    }

    static byte[] ConnectRequest()
    {
        var request = new byte[ZUdp.ConnectMsgSize];
        BinaryPrimitives.WriteUInt32LittleEndian(request, ZUdp.ConnectMagicNumber);
        Guid.NewGuid().TryWriteBytes(request.AsSpan(4));
        return request;
    }
}
