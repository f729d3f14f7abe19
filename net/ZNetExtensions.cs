using System.Buffers.Binary;
using DAraz;
using VeltEngine;

namespace Quilmet.ZNet;

/// <summary>Connects clients, starts connections, and closes what belongs to the network library.</summary>
public static partial class ZNetExtensions
{
    /// <summary>Connects a TCP client, which then belongs to the caller.</summary>
    public static async VeltTask<ZTcpClient> TcpConnectAsync(this ZNetLooper looper, string host, int port, int timeoutMs)
    {
        var ip = await ResolveDnsAsync(host).ConfigureAwait(false);
        await looper.Yield();
        var connected = new VeltTaskSource<bool>();
        var client = ZTcpClient.Create(looper);
        try
        {
            client.Connect(ip, port,
                _ => connected.TrySetResult(true),
                (text, _, _) => connected.TrySetException(new IOException(text)));
            await looper.WaitFor(connected, timeoutMs);
            return client;
        }
        catch
        {
            client.CloseAndDelayDispose();
            throw;
        }
    }

    /// <summary>Gets a channel from the server. The client then belongs to the caller.</summary>
    public static async VeltTask<(ZUdpClient Client, ulong ChannelId)> ZUdpConnectAsync(this ZNetLooper looper, string host, int port, int timeoutMs)
    {
        var ip = await ResolveDnsAsync(host).ConfigureAwait(false);
        await looper.Yield();
        var acknowledged = new VeltTaskSource<ulong>();
        var client = ZUdpClient.Create(looper);
        try
        {
            client.SetOnData((datagram, _) =>
            {
                if (ZUdp.Magic(datagram) == ZUdp.ConnectAckMagicNumber && ZUdp.TryReadChannel(datagram, out var id))
                    acknowledged.TrySetResult(id);
            });
            client.SetOnError((text, _, _) => acknowledged.TrySetException(new IOException(text)));
            client.Connect(ip, port);
            client.Start();
            var request = ConnectRequest();
            for (var i = 0; i < ZUdp.Repeats; i++)
                client.Send(request);
            return (client, await looper.WaitFor(acknowledged, timeoutMs));
        }
        catch
        {
            client.CloseAndDelayDispose();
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
