/*
 * Accepts tools over loopback TCP and turns what they do into calls on the main thread.
 * StartServer begins Accept, which queues an Add for each connection; Add lists the client and
 * starts Read, which queues its texts and at last a Drop. Update runs the queue in order, so
 * clients and listener are touched only by the main thread and need no lock. Since queued actions
 * may outlive the server they came from, each checks listener or clients before it acts.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using DAraz;
using VeltEngine.UI.Immediate;

namespace Orvex.ContainerTool;

/// <summary>Speaks in texts with any number of tools on this machine. What happens on other threads is told in the next frame.</summary>
public class NetServer : GuiBehaviour
{
    readonly ConcurrentQueue<Action> happened = [];
    readonly List<ToolConnection> clients = [];
    TcpListener? listener;

    public int Port { get; private set; } = 8052;

    /// <param name="port">0 for any that is free</param>
    public void StartServer(int port)
    {
        // Comes first so that the old listener and its clients are gone before the fields are set
        // anew.
        StopServer();
        Port = port;
        listener = new(IPAddress.Loopback, port);
        try
        {
            listener.Start();
            // With port 0 the system picks one, and only the started listener knows which.
            Port = ((IPEndPoint)listener.LocalEndpoint).Port;
            ZDebug.LogInfo("Server is listening");
            _ = Accept(listener);
        }
        catch (SocketException e)
        {
            ZDebug.LogError("SocketException " + e);
        }
    }

    public bool ServerStarted() => listener != null;
    public int ConnectionCount() => clients.Count;

    /// <summary>Ends all connections without telling of it.</summary>
    public void StopServer()
    {
        listener?.Stop();
        // Accept's pending wait fails once the listener stops. With the field changed, its queued
        // report no longer matches and is not logged.
        listener = null;
        foreach (var client in clients)
            client.Close();
        // With the list empty, the Drop that each closed client still queues finds nothing, so
        // OnClientDisconnected is not called.
        clients.Clear();
    }

    /// <param name="topic">A newer text of the same topic makes one useless that was not sent yet.</param>
    public void SendDirectMessage(ToolConnection client, string topic, string customMsg) => client.Send(topic, customMsg);

    /// <inheritdoc cref="SendDirectMessage"/>
    public void SendAllMessage(string topic, string message)
    {
        // Only puts the text in the client's waiting list, so a slow tool does not hold up this
        // loop.
        foreach (var client in clients)
            client.Send(topic, message);
    }

    protected override void OnGui(Gui gui) { }

    protected virtual void OnMessageArrive(string message) { }
    protected virtual void OnClientConnected(ToolConnection client) { }

    /// <param name="netId">its place in the order in which they came</param>
    protected virtual void OnClientDisconnected(ToolConnection client, int netId) { }

    protected override void Update()
    {
        // Also runs what is queued while it works.
        while (happened.TryDequeue(out var tell))
            tell();
    }

    protected override void OnApplicationQuit() => StopServer();
    protected override void OnDestroy() => StopServer();

    async Task Accept(TcpListener from)
    {
        try
        {
            while (true)
            {
                var client = new ToolConnection(await from.AcceptTcpClientAsync().ConfigureAwait(false));
                happened.Enqueue(() => Add(from, client));
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException or InvalidOperationException)
        {
            // Queued and not decided here, because listener belongs to the main thread. If it is
            // still the same, nobody stopped the server and the failure is worth logging.
            happened.Enqueue(() =>
            {
                if (listener == from)
                    ZDebug.LogError("SocketException " + e);
            });
        }
    }

    void Add(TcpListener from, ToolConnection client)
    {
        // A connection may be accepted just before a stop or restart and arrive here after it; it
        // belongs to the old listener and is closed.
        if (listener != from)
        {
            client.Close();
            return;
        }
        ZDebug.LogInfo("found connection");
        // Listed before the callback, so that ConnectionCount and SendAllMessage include it there.
        clients.Add(client);
        OnClientConnected(client);
        _ = Read(client);
    }

    async Task Read(ToolConnection client)
    {
        Exception? damage = null;
        try
        {
            await client.Read(text => happened.Enqueue(() =>
            {
                // Texts still queued when StopServer empties the list are discarded. At an
                // ordinary end they are delivered, as Drop is queued behind them.
                if (clients.Contains(client))
                    OnMessageArrive(text);
            })).ConfigureAwait(false);
        }
        catch (Exception e) when (e is IOException or InvalidOperationException or InvalidDataException)
        {
            // Only a malformed frame is kept for the log; a broken or closed connection counts as
            // an ordinary end.
            damage = e as InvalidDataException;
        }
        client.Close();
        happened.Enqueue(() => Drop(client, damage));
    }

    void Drop(ToolConnection client, Exception? damage)
    {
        // The place is the index before removal, and later clients move up: of three, the first
        // leaves with 0, and if the second leaves next it has 0 as well.
        if (clients.IndexOf(client) is not (>= 0 and var place))
            return;
        if (damage != null)
            ZDebug.LogError("SocketException " + damage);
        clients.RemoveAt(place);
        OnClientDisconnected(client, place);
    }
}
