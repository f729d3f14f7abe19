using Quilmet.ZNet;

namespace Quilmet.ZRpc;

/// <summary>Takes what happens to a transfer's connections to the transfer and to the transport of the connection.</summary>
public sealed class ZRpcHandler(ZRpcTransfer transfer_) : IEventHandler
{
    public void OnStarted(IConnection conn) { }

    public void OnStopped(IConnection conn, ZNetError err)
    {
        transfer_.OnConnectorStopped(conn.Uuid);
        (conn.GetCodec() as ZRpcCodec)?.Dispose();
    }

    public void OnOpened(IConnection conn)
    {
        var transport = new ZTransport(transfer_.GetRpc());
        transport.OnOpened(conn);
        transfer_.OnTransportOpened(transport);
    }

    public void OnClosed(IConnection conn)
    {
        if (TransportOf(conn) is { } transport)
            transfer_.OnTransportClosed(transport);
    }

    public void OnRecvMsg(IConnection conn, IMessage msg)
    {
        if (TransportOf(conn) is not { } transport)
            return;
        ((Message)msg).ConnUuid = conn.Uuid;
        transport.OnRecvMsg(msg);
    }

    public void OnSendMsg(IConnection conn, IMessage msg) => TransportOf(conn)?.OnSendMsg(msg);

    public void OnRecvErr(IConnection conn, IMessage? msg, ZNetError err) => TransportOf(conn)?.OnRecvErr(msg, err);

    public void OnSendErr(IConnection conn, IMessage msg, ZNetError err) => TransportOf(conn)?.OnSendErr(msg, err);

    static ITransport? TransportOf(IConnection conn) => conn.GetUserData() as ITransport;
}
