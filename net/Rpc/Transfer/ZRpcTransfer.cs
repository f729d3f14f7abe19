using Quilmet.ZNet;
using VeltEngine;

namespace Quilmet.ZRpc;

/// <summary>Connects on the main thread; the network thread reports. What a replaced connection still reports changes nothing.</summary>
public sealed class ZRpcTransfer : ITransfer
{
    readonly Lock lock_ = new();
    readonly IRpc rpc_;
    readonly ZRpcHandler handler_;
    long uuid_;
    int connects_;
    ITransport? transport_;
    ZTransferState state_;
    CancellationTokenSource? connectCts_;
    ZRpcCodec? codec_;

    public ZRpcTransfer(IRpc rpc)
    {
        rpc_ = rpc;
        handler_ = new(this);
    }

    public long CurrentUuid => Volatile.Read(ref uuid_);

    public IRpc GetRpc() => rpc_;

    public ZRpcCodec GetCodec() => codec_ ?? ZRpcCodec.Default;

    public ITransport? GetTransport()
    {
        lock (lock_)
            return transport_;
    }

    public ZTransferState GetState()
    {
        lock (lock_)
            return state_;
    }

    /// <summary>Sets the dictionary of the connections to come, none for 0. Older ones keep theirs.</summary>
    public void UseDecompressDict(int dictId, ReadOnlySpan<byte> bytes)
    {
        codec_?.Dispose();
        codec_ = dictId == 0 ? null : new(dictId, bytes);
    }

    public async VeltTask<long> ConnectAsync(string ip, int port, int timeoutMilliSecond, ConnectionType channelType)
    {
        Disconnect();
        int number;
        CancellationToken token;
        lock (lock_)
        {
            number = ++connects_;
            uuid_ = 0;
            transport_ = null;
            state_ = ZTransferState.Connecting;
            connectCts_ = new();
            token = connectCts_.Token;
        }

        var codec = GetCodec().Share();
        var net = ZNetCtrl.Instance;
        var conn = await (channelType == ConnectionType.ZUdp
            ? net.ConnectUdpAsync(ip, port, handler_, codec, timeoutMilliSecond, token)
            : net.ConnectAsync(ip, port, handler_, codec, timeoutMilliSecond, token));
        if (conn == null)
            codec.Dispose();

        bool isWanted;
        lock (lock_)
        {
            // It may have been called off in the moment in which it came about.
            isWanted = number == connects_ && !token.IsCancellationRequested;
            if (number == connects_)
            {
                uuid_ = isWanted && conn != null ? conn.Uuid : 0;
                if (uuid_ == 0)
                    state_ = ZTransferState.Disconnected;
            }
        }
        conn?.Start();
        if (isWanted)
            return conn?.Uuid ?? 0;
        conn?.Close(ZNetError.None);
        return 0;
    }

    public void Disconnect()
    {
        lock (lock_)
        {
            if (state_ is not (ZTransferState.Connecting or ZTransferState.Connected))
                return;
            if (uuid_ != 0)
            {
                state_ = ZTransferState.Disconnecting;
                ZNetCtrl.Instance.Close(uuid_);
                return;
            }
            connectCts_?.Cancel();
            connectCts_ = null;
        }
    }

    public void OnTransportOpened(ITransport tp)
    {
        lock (lock_)
        {
            if (tp.Uuid != uuid_)
                return;
            transport_ = tp;
            state_ = ZTransferState.Connected;
        }
    }

    public void OnTransportClosed(ITransport tp) => OnConnectorStopped(tp.Uuid);

    public void OnConnectorStopped(long uuid)
    {
        lock (lock_)
        {
            if (uuid != uuid_)
                return;
            transport_ = null;
            state_ = ZTransferState.Disconnected;
        }
    }
}
