namespace Quilmet.ZNet;

/// <summary>One connection to a server. It is used once and never opened again.</summary>
public interface IConnection
{
    long Uuid { get; }

    /// <summary>True also before the connection was started.</summary>
    bool IsClosed();

    /// <summary>From any thread. What was sent before still leaves; the first reason counts.</summary>
    void Close(ZNetError err);

    string LocallAddr();

    string RemoteAddr();

    IEventHandler GetHandler();

    ICodec GetCodec();

    /// <summary>From any thread. The message goes back to its sender through the handler.</summary>
    void SendMsg(IMessage msg);

    /// <summary>Encodes and sends at once, on the network thread.</summary>
    void ProcessSendMsg(IMessage msg);

    void SetUserData(object? userData);

    object? GetUserData();
}
