using System.Buffers;
using VeltEngine.Net;

namespace Quilmet.ZNet;

/// <summary>A connection over KCP. Where its messages begin and end means nothing to the codec.</summary>
public sealed class ZUdpConnection : ZConnection
{
    const int TickMs = 10;

    readonly NetUdpClient client_;
    readonly KcpSession kcp_;
    readonly KcpAsBufferWriter kcpWriter_;
    readonly ulong startTime_ = ZNetLooper.Now;
    readonly ulong channelId_;
    NetTimer? kcpTicker_;

    /// <param name="client">Has got its channel id from the server.</param>
    public ZUdpConnection(ZNetLooper looper, NetUdpClient client, ulong channelId, IEventHandler handler, ICodec codec)
        : base(looper, handler, codec)
    {
        client_ = client;
        channelId_ = channelId;
        kcp_ = new((uint)channelId, Output);
        kcp_.NoDelay(1, TickMs, 2, 1);
        kcp_.WindowSize(ZUdp.KcpSettingClient.SendWindSize, ZUdp.KcpSettingClient.RecvWindSize);
        kcp_.SetMtu(ZUdp.KcpSettingClient.Mtu);
        kcpWriter_ = new(this);
        client.OnData = OnRead;
        client.OnError = (_, _) => Close(ZNetError.SocketError);
    }

    protected override IBufferWriter<byte> SendBuffer => kcpWriter_;

    uint KcpNow => (uint)(ZNetLooper.Now - startTime_);

    public override string LocallAddr() => client_.Local?.ToString() ?? "";

    public override string RemoteAddr() => client_.Remote?.ToString() ?? "";

    protected override void OnStart()
    {
        kcpTicker_ = new(Looper.Loop) { OnTimeout = UpdateKcp };
        kcpTicker_.Start(TickMs, TickMs);
    }

    protected override void FlushNow()
    {
        kcpWriter_.DoFlush();
        kcp_.Flush(KcpNow);
    }

    protected override void CloseSocket()
    {
        kcpTicker_?.Dispose();
        Span<byte> disconnect = stackalloc byte[ZUdp.DisconnectMsgSize];
        ZUdp.WriteHeader(disconnect, ZUdp.DisconnectMagicNumber, channelId_);
        for (var i = 0; i < ZUdp.Repeats; i++)
            client_.Send(disconnect);
        client_.Dispose();
        kcp_.Dispose();
    }

    void OnRead(ReadOnlySpan<byte> datagram)
    {
        var magic = ZUdp.Magic(datagram);
        if (!ZUdp.TryReadChannel(datagram, out var channelId) || channelId != channelId_ || IsClosing)
            return;
        if (magic is ZUdp.DisconnectMagicNumber or ZUdp.DisconnectAckMagicNumber)
        {
            // What the server said last may still wait for the next tick.
            UpdateKcp();
            Close(ZNetError.None);
        }
        else if (magic == ZUdp.KcpDataMagicNumber && datagram.Length > ZUdp.DataMsgHeaderSize)
        {
            if (kcp_.Input(datagram[ZUdp.DataMsgHeaderSize..]) != 0)
            {
                Close(ZNetError.KcpError);
                return;
            }
            UpdateKcp();
            if (kcp_.CanSend)
                FlushSoon();
        }
    }

    void UpdateKcp()
    {
        kcp_.Update(KcpNow);
        if (IsClosed())
            return;
        for (int size; !IsClosing && (size = kcp_.PeekSize()) > 0;)
            Received(kcp_.Recv(GetReceiveSpan(size)));
    }

    void Output(byte[] bytes, int length)
    {
        Span<byte> datagram = stackalloc byte[ZUdp.DataMsgHeaderSize + length];
        ZUdp.WriteHeader(datagram, ZUdp.KcpDataMagicNumber, channelId_);
        bytes.AsSpan(0, length).CopyTo(datagram[ZUdp.DataMsgHeaderSize..]);
        client_.Send(datagram);
    }

    sealed class KcpAsBufferWriter(ZUdpConnection conn_) : SendStage(conn_)
    {
        // KCP refuses messages that need more segments than a peer holds.
        const int LargestMessage = 4096;

        protected override void Send(ReadOnlySpan<byte> bytes)
        {
            while (!bytes.IsEmpty)
            {
                var message = bytes[..Math.Min(bytes.Length, LargestMessage)];
                if (conn_.kcp_.Send(message) != 0)
                {
                    conn_.Close(ZNetError.KcpError);
                    return;
                }
                bytes = bytes[message.Length..];
            }
        }
    }
}
