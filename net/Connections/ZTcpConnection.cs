using System.Buffers;

namespace Quilmet.ZNet;

/// <summary>A connection over a TCP client that is already connected.</summary>
public sealed class ZTcpConnection(ZNetLooper looper, ZTcpClient client_, IEventHandler handler, ICodec codec)
    : ZConnection(looper, handler, codec), IStreamHandler
{
    readonly TcpWriter sendRb_ = new(client_);

    protected override IBufferWriter<byte> SendBuffer => sendRb_;

    public override string LocallAddr() => client_.GetLocalAddr() is var (address, port) ? $"{address}:{port}" : "";

    public override string RemoteAddr() => client_.GetRemoteAddr() is var (address, port) ? $"{address}:{port}" : "";

    protected override void OnStart()
    {
        client_.Start(this);
        client_.SetNoDelay(true);
    }

    protected override void CloseSocket()
    {
        client_.Shutdown();
        client_.CloseAndDelayDispose();
    }

    void IStreamHandler.OnData(ReadOnlySpan<byte> bytes, ZTcpClient client)
    {
        bytes.CopyTo(GetReceiveSpan(bytes.Length));
        Received(bytes.Length);
    }

    void IStreamHandler.OnError(string error, int code, ZTcpClient client) => Close(ZNetError.SocketError);

    void IStreamHandler.OnEnd(ZTcpClient client) => Close(ZNetError.None);

    sealed class TcpWriter(ZTcpClient tcp_) : SendStage
    {
        protected override void Send(ReadOnlySpan<byte> bytes) => tcp_.Send(bytes);
    }
}
