using Quilmet.ZNet;

namespace Orvex.Utility;

/// <summary>A connection to a server as its heartbeat sees it, on the network loop thread and on the main thread.</summary>
public interface IServerChannel
{
    bool IsConnected { get; }

    EchoState EchoState { get; }

    void SendEcho();

    /// <summary>Calls back on each echo reply. An action that is there already is not added again.</summary>
    void OnEcho(Action received);

    /// <summary>For the main thread: ends the connection as if it had been lost, so that it is made anew.</summary>
    void Disconnect();
}
