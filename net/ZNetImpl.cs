using DAraz;
using VeltEngine;

namespace Quilmet.ZNet;

/// <summary>The network service: one loop and the connections on it.</summary>
public sealed class ZNetImpl : IZNet
{
    ZNetLooper looper_ = new();

    public IZNetLooper GetLooper() => looper_;

    public void Start()
    {
        // A loop that was stopped is gone.
        if (looper_.IsStopped)
            looper_ = new();
        looper_.Start();
    }

    public void Stop() => looper_.Stop();

    public VeltTask<IConnection?> ConnectAsync(
        string ip, int port, IEventHandler handler, ICodec codec, int timeoutMilliSecond, CancellationToken cancellationToken) =>
        Connect(looper_.TcpConnectAsync(ip, port, timeoutMilliSecond),
            client => new ZTcpConnection(looper_, client, handler, codec), looper_.DelayDispose, cancellationToken);

    public VeltTask<IConnection?> ConnectUdpAsync(
        string ip, int port, IEventHandler handler, ICodec codec, int timeoutMilliSecond, CancellationToken cancellationToken) =>
        Connect(looper_.ZUdpConnectAsync(ip, port, timeoutMilliSecond),
            to => new ZUdpConnection(looper_, to.Client, to.ChannelId, handler, codec), to => looper_.DelayDispose(to.Client), cancellationToken);

    public void Close(long uuid) => looper_.AddLoopEvent(new(EventType.Close, uuid));

    static async VeltTask<IConnection?> Connect<T>(VeltTask<T> connecting, Func<T, IConnection> use, Action<T> close, CancellationToken cancellationToken)
    {
        try
        {
            var client = await connecting;
            await VeltTask.ToMainThread();
            if (!cancellationToken.IsCancellationRequested)
                return use(client);
            close(client);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
            await VeltTask.ToMainThread();
        }
        return null;
    }
}
