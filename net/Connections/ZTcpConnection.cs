/*
 * Carries a ZConnection over TCP. OnStart ties the client's events to the base class: data is
 * copied into its receive buffer and decoded, while an error or the end of the stream becomes a
 * Close. In the other direction messages are encoded into a TcpWriter, which hands its bytes to
 * the client.
 */
using System.Buffers;
using System.Net.Sockets;
using VeltEngine.Net;

namespace Quilmet.ZNet;

/// <summary>A connection over a TCP client that is already connected.</summary>
public sealed class ZTcpConnection : ZConnection
{
    readonly NetTcpClient client_;
    readonly TcpWriter sendRb_;

    public ZTcpConnection(ZNetLooper looper, NetTcpClient client, IEventHandler handler, ICodec codec) : base(looper, handler, codec)
    {
        // Must precede the writer, which takes client_ from this connection while it is being
        // constructed.
        client_ = client;
        sendRb_ = new(this);
    }

    internal NetTcpClient Client => client_;

    protected override IBufferWriter<byte> SendBuffer => sendRb_;

    public override string LocallAddr() => client_.Local?.ToString() ?? "";

    public override string RemoteAddr() => client_.Remote?.ToString() ?? "";

    protected override void OnStart()
    {
        // The handlers are in place before Start, so that the first bytes already find them.
        client_.OnData = OnData;
        client_.OnError = (_, _) => Close(ZNetError.SocketError);
        client_.OnEnd = () => Close(ZNetError.None);
        client_.Start();
        client_.SetNoDelay(true);
    }

    protected override void FlushNow() => sendRb_.DoFlush();

    protected override void CloseSocket()
    {
        client_.Shutdown(SocketShutdown.Both);
        client_.Dispose();
    }

    void OnData(ReadOnlySpan<byte> bytes)
    {
        bytes.CopyTo(GetReceiveSpan(bytes.Length));
        Received(bytes.Length);
    }

    sealed class TcpWriter(ZTcpConnection conn) : SendStage(conn)
    {
        readonly NetTcpClient tcp_ = conn.client_;

        protected override void Send(ReadOnlySpan<byte> bytes) => tcp_.Send(bytes);
    }
}
