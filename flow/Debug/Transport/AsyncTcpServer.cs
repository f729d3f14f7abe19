/*
 * Accepts local TCP connections and exchanges length-prefixed packets with them. Start launches
 * the Accept loop, which launches one Receive loop for each client; Receive hands bytes to the
 * client's PacketProcessor and raises the events for each whole packet. Sending goes the other
 * way: Split puts a body into blocks of the shared buffer, and one Write for each block sends it
 * and frees it. The list of clients is also the lock that guards it. A connection ends through
 * Drop, with an event, or through Stop, without one.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using DAraz;

namespace Weftwright.Logic.Debug;

/// <summary>Talks in packets to any number of programs on this machine. Its events come on other threads.</summary>
public sealed class AsyncTcpServer(int port) : IDisposable
{
    public const int BlockMemorySize = 2048, TotalBlockCount = 10240;

    sealed record Client(TcpClient Connection, PacketProcessor Packets);

    readonly TcpListener listener = new(IPAddress.Loopback, port);
    readonly List<Client> clients = [];
    /// <summary>
    /// 20,971,520 bytes shared by the outgoing packets of all clients; received bytes do not pass
    /// through it.
    /// </summary>
    readonly FixedBlockBufferManager blockBufferManager = new(BlockMemorySize * TotalBlockCount, BlockMemorySize);

    public event Action<TcpClient>? ClientConnected, ClientDisconnected;
    public event Action<TcpClient, byte[], int>? DatagramReceived;
    public event Action<TcpClient, string>? PlaintextReceived;

    public bool IsRunning { get; private set; }
    public Encoding Encoding { get; set; } = Encoding.UTF8;
    /// <summary>
    /// When the server was made with port 0 the system picks one, and this tells which once it
    /// listens.
    /// </summary>
    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    /// <param name="backlog">0 for that of the system</param>
    public AsyncTcpServer Start(int backlog = 0)
    {
        if (IsRunning)
            return this;
        // Set before Accept is called, as its loop ends at once when this is false.
        IsRunning = true;
        try
        {
            listener.Start(backlog < 1 ? (int)SocketOptionName.MaxConnections : backlog);
            _ = Accept();
        }
        catch (SocketException e)
        {
            ZDebug.LogError(e, $"Port {port} cannot be listened on: {e.Message}");
        }
        return this;
    }

    /// <summary>Ends all connections without an event.</summary>
    public AsyncTcpServer Stop()
    {
        if (!IsRunning)
            return this;
        // Cleared before the listener stops: the pending accept then fails, and Accept logs that
        // only while running.
        IsRunning = false;
        listener.Stop();
        lock (clients)
        {
            foreach (var client in clients)
                client.Connection.Dispose();
            // With the list empty, a Receive or Write that fails afterwards finds nothing to
            // remove in Drop and raises no event.
            clients.Clear();
        }
        return this;
    }

    public void Dispose() => Stop();

    public void SendAll(string text) => SendAll(Encoding.GetBytes(text));

    public void SendAll(byte[] body)
    {
        CheckRunning();
        // The loop runs over a copy because a write that fails at once calls Drop on this same
        // thread, which may enter the lock again and change the list.
        lock (clients)
            foreach (var client in clients.ToArray())
                Send(client, body);
    }

    public void Send(TcpClient to, string text) => Send(to, Encoding.GetBytes(text));

    /// <summary>One that has gone hears nothing.</summary>
    public void Send(TcpClient to, byte[] body)
    {
        CheckRunning();
        lock (clients)
            if (clients.Find(client => client.Connection == to) is { } client)
                Send(client, body);
    }

    // The blocks of a packet follow each other; the connection keeps their order.
    void Send(Client client, byte[] body)
    {
        // Only the last block can be partly filled: a body of 5000 bytes makes 5008 with the
        // header, sent as 2048, 2048 and 912.
        var offsets = client.Packets.Split(body, out var last);
        for (var i = 0; i < offsets.Count; i++)
            _ = Write(client, offsets[i], i == offsets.Count - 1 ? last : BlockMemorySize);
    }

    async Task Write(Client client, int offset, int count)
    {
        try
        {
            await client.Connection.GetStream().WriteAsync(blockBufferManager.Buffer.AsMemory(offset, count)).ConfigureAwait(false);
        }
        catch (Exception e) when (e is IOException or InvalidOperationException)
        {
            Drop(client);
        }
        finally
        {
            // The write reads straight from the shared array, so the block is given back only when
            // the write has ended, well or badly.
            blockBufferManager.FreeBuffer(offset);
        }
    }

    async Task Accept()
    {
        try
        {
            while (IsRunning)
            {
                var connection = await listener.AcceptTcpClientAsync().ConfigureAwait(false);
                // Makes the shared array with the first client, before anything can be split into
                // it; later calls change nothing.
                blockBufferManager.InitBuffer();
                var client = new Client(connection, new(blockBufferManager));
                lock (clients)
                {
                    // Listed before the event, so that a handler can already send to it. Receive
                    // starts afterwards, so no packet comes ahead of ClientConnected.
                    clients.Add(client);
                    ClientConnected?.Invoke(connection);
                }
                _ = Receive(client);
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException or InvalidOperationException)
        {
            if (IsRunning)
                ZDebug.LogError(e, e.Message);
        }
    }

    async Task Receive(Client client)
    {
        var buffer = new byte[BlockMemorySize];
        try
        {
            // A read of 0 bytes means that the other side has closed.
            while (IsRunning && await client.Connection.GetStream().ReadAsync(buffer).ConfigureAwait(false) is > 0 and var count)
                Deliver(client, buffer.AsSpan(0, count));
        }
        catch (Exception e) when (e is IOException or InvalidOperationException or InvalidDataException)
        {
            // A broken packet stream is logged, a lost connection is not; both end the client.
            if (e is InvalidDataException)
                ZDebug.LogError(e, e.Message);
        }
        Drop(client);
    }

    void Deliver(Client client, ReadOnlySpan<byte> received)
    {
        // One read may hold several packets or just a piece of one. Assemble moves received
        // forward and keeps an unfinished packet for the next read.
        while (client.Packets.Assemble(ref received, out var body))
        {
            // Copied because body points into the assembler's own buffer, which the next packet
            // overwrites; a handler may keep the array.
            DatagramReceived?.Invoke(client.Connection, body.ToArray(), body.Length);
            PlaintextReceived?.Invoke(client.Connection, Encoding.GetString(body));
        }
    }

    void Drop(Client client)
    {
        // Receive and several Writes may all fail for one client. Only the call that removes it
        // goes on, so the event comes once.
        lock (clients)
            if (!clients.Remove(client))
                return;
        ClientDisconnected?.Invoke(client.Connection);
        client.Connection.Dispose();
    }

    void CheckRunning()
    {
        if (!IsRunning)
            throw new InvalidOperationException("This TCP server has not been started.");
    }
}
