/*
 * Carries debug messages over TCP as JSON. StartListening hooks up the events and opens the port,
 * OnPlaintextReceived turns incoming texts into messages for the callback, and Send writes one
 * message to all tools. Stop closes the server, after which StartListening may be called again.
 */
using System.Net.Sockets;
using EPSerialize;
using Newtonsoft.Json;

namespace Weftwright.Logic.Debug;

/// <summary>The way to tools: messages as texts.</summary>
public sealed class DebugServer(Action<bool> connectionChanged)
{
    public const string HEART_BEAT_MSG = "Hello Flow Debuger";

    static readonly JsonSerializer serializer = PlenaformImp.Create(new DebugMessageNames());

    AsyncTcpServer? _server;
    Action<EPFlowDebugMsg>? _callbackRecvMsg;

    /// <summary>
    /// Valid only between StartListening and Stop.
    /// </summary>
    public int Port => _server!.Port;

    public void StartListening(Action<EPFlowDebugMsg> recvMsg, int listenPort)
    {
        _callbackRecvMsg = recvMsg;
        _server = new(listenPort);
        // The handlers are attached before Start, so that an early client is not missed.
        _server.ClientConnected += _ => connectionChanged(true);
        _server.ClientDisconnected += _ => connectionChanged(false);
        _server.PlaintextReceived += OnPlaintextReceived;
        _server.Start();
    }

    public void Stop()
    {
        _callbackRecvMsg = null;
        _server?.Dispose();
        _server = null;
    }

    public void Send(EPFlowDebugMsg msgObj)
    {
        using var text = new StringWriter();
        serializer.Serialize(text, msgObj, typeof(EPFlowDebugMsg));
        try
        {
            // After Stop there is no server, and the message is dropped.
            _server?.SendAll(text.ToString());
        }
        catch (InvalidOperationException)
        {
            // Tools that no longer read have all blocks; they miss what follows.
        }
    }

    void OnPlaintextReceived(TcpClient from, string text)
    {
        // A heartbeat is echoed to its sender alone and never parsed, as it is not JSON.
        if (text == HEART_BEAT_MSG)
        {
            _server?.Send(from, text);
            return;
        }
        try
        {
            // Nesting deeper than 16 makes the reader throw a JsonException, which ends below like
            // other unreadable text.
            using var reader = new JsonTextReader(new StringReader(text)) { MaxDepth = 16 };
            if (serializer.Deserialize<EPFlowDebugMsg>(reader) is { } message)
                _callbackRecvMsg?.Invoke(message);
        }
        catch (JsonException)
        {
            // Nothing that we know how to answer.
        }
    }
}
