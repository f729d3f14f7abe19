using Quilmet.ZNet;

namespace Quilmet.ZRpc;

/// <summary>An open connection as its endpoint sees it.</summary>
public interface ITransport
{
    /// <summary>The connection's, 0 without one.</summary>
    long Uuid { get; }

    void OnOpened(IConnection conn);

    void OnClosed();

    bool IsClosed();

    /// <summary>From any thread. The message is recycled when it was sent, or could not be.</summary>
    void SendMsg(IMessage msg);

    void OnRecvMsg(IMessage msg);

    void OnSendMsg(IMessage msg);

    void OnRecvErr(IMessage? msg, ZNetError err);

    void OnSendErr(IMessage? msg, ZNetError err);
}
