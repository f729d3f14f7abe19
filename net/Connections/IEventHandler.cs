namespace Quilmet.ZNet;

/// <summary>Hears of everything that happens to a connection, on the network thread.</summary>
public interface IEventHandler
{
    /// <summary>The loop serves the connection from now on.</summary>
    void OnStarted(IConnection conn);

    /// <summary>The loop gives the connection up; its socket closes next.</summary>
    void OnStopped(IConnection conn, ZNetError err);

    void OnOpened(IConnection conn);

    void OnClosed(IConnection conn);

    void OnRecvMsg(IConnection conn, IMessage msg);

    /// <summary>The message was written and belongs to the handler again.</summary>
    void OnSendMsg(IConnection conn, IMessage msg);

    void OnRecvErr(IConnection conn, IMessage? msg, ZNetError err);

    /// <summary>The message was not sent. For a closed connection this comes on the sender's own thread.</summary>
    void OnSendErr(IConnection conn, IMessage msg, ZNetError err);
}
