/*
 * Stands between clients and the server as a bad network would. Clients send to the front socket,
 * and each gets a back socket of its own, by which the server tells them apart and answers find
 * their way. Step takes in what has come from both sides, lets Pass decide the fate of each
 * datagram, and sends what is due, so nothing moves unless it is called regularly.
 */
using System.Net;
using System.Net.Sockets;

namespace Client.Tests;

/// <summary>Passes datagrams on between clients and a server, but not all of them, some twice, and not in their order.</summary>
sealed class LossyRelay(int serverPort) : IDisposable
{
    /// <summary>
    /// Of 100 ordinary datagrams about 20 are lost and 4 of the other 80 go twice. A fifth of the
    /// copies is delayed.
    /// </summary>
    const double Loss = 0.2, LossOfLastWords = 0.9, Repeats = 0.05, Delays = 0.2;
    const int MostDelayMs = 30;
    const byte Disconnect = 4;

    readonly Random random = new(3);
    readonly Socket front = Bind();
    readonly Dictionary<EndPoint, Socket> backs = [];
    /// <summary>
    /// Ordered by the time in milliseconds at which each is due, so a delayed datagram is overtaken
    /// by later ones.
    /// </summary>
    readonly PriorityQueue<(Socket Socket, EndPoint To, byte[] Datagram), long> underWay = new();
    readonly byte[] buffer = new byte[2048];

    public int Port => ((IPEndPoint)front.LocalEndPoint!).Port;

    public void Step()
    {
        while (front.Available > 0)
        {
            EndPoint client = new IPEndPoint(IPAddress.Loopback, 0);
            var size = front.ReceiveFrom(buffer, ref client);
            if (!backs.TryGetValue(client, out var back))
                backs.Add(client, back = Bind());
            Pass(back, new IPEndPoint(IPAddress.Loopback, serverPort), size);
        }
        foreach (var (client, back) in backs)
            while (back.Available > 0)
                Pass(front, client, back.Receive(buffer));
        while (underWay.TryPeek(out var next, out var due) && due <= Environment.TickCount64)
        {
            underWay.Dequeue();
            next.Socket.SendTo(next.Datagram, next.To);
        }
    }

    public void Dispose()
    {
        front.Dispose();
        foreach (var back in backs.Values)
            back.Dispose();
    }

    void Pass(Socket socket, EndPoint to, int size)
    {
        // Reads the first byte of the shared buffer, so Pass has to be called before the next
        // datagram is received.
        var copies = random.NextDouble() < (buffer[0] == Disconnect ? LossOfLastWords : Loss) ? 0 : random.NextDouble() < Repeats ? 2 : 1;
        for (; copies > 0; copies--)
        {
            var delay = random.NextDouble() < Delays ? random.Next(MostDelayMs) : 0;
            // Copied, because the buffer is used again while this waits.
            underWay.Enqueue((socket, to, buffer.AsSpan(0, size).ToArray()), Environment.TickCount64 + delay);
        }
    }

    static Socket Bind()
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return socket;
    }
}
