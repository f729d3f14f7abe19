using DAraz;
using DAraz.Pool;
using Quilmet.ZNet;

namespace Quilmet.ZRpc;

public sealed class ZTransport(IRpc? rpc_) : ITransport
{
    IConnection? conn_;

    public long Uuid => conn_?.Uuid ?? 0;

    public void OnOpened(IConnection conn)
    {
        conn_ = conn;
        conn.SetUserData(this);
    }

    public void OnClosed()
    {
        conn_?.SetUserData(null);
        conn_ = null;
    }

    public bool IsClosed() => conn_?.IsClosed() ?? true;

    public void SendMsg(IMessage msg)
    {
        if (conn_ is { } conn)
            conn.SendMsg(msg);
        else
            Recycle(msg);
    }

    public void OnRecvMsg(IMessage msg)
    {
        if (rpc_ != null)
            rpc_.OnMessage((Message)msg);
        else
            Recycle(msg);
    }

    public void OnSendMsg(IMessage msg) => Recycle(msg);

    public void OnRecvErr(IMessage? msg, ZNetError err)
    {
        Recycle(msg);
        ZDebug.LogError("OnRecvErr, err={0}", err);
        if (err == ZNetError.CodecError)
            (rpc_ as ZRpcImpl)?.OnUnreadable();
    }

    public void OnSendErr(IMessage? msg, ZNetError err)
    {
        Recycle(msg);
        ZDebug.LogError("OnSendErr, err={0}", err);
    }

    static void Recycle(IMessage? msg) => (msg as IObjPooled)?.Recycle();
}
