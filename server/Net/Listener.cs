using System.Net;
using System.Net.Sockets;

namespace VexorServer.Net;

/// <summary>One port of this machine, for TCP and for KCP over UDP. Nothing happens but in its steps.</summary>
public sealed class Listener : IDisposable
{
    const int ConnectSize = 20;

    /// <summary>In one step. Then it is the others' turn.</summary>
    const int MostDatagrams = 1000, MostNewcomers = 100;

    /// <summary>For all connections together, in one step.</summary>
    const int TurnMs = 20;

    /// <summary>Of each kind. Anybody can knock under any number of names, and the server ends when lines take all its handles.</summary>
    const int MostLinks = 1000;

    /// <summary>Of those places. Who is not in the world leaves them to whoever comes next.</summary>
    const int FreePlaces = 100;

    /// <summary>So long everybody has to sign in. With more, the places would not do for five thousand newcomers in a second.</summary>
    const int LeastMs = 180;

    /// <summary>How long nobody is let in when the machine has no room for more.</summary>
    const int FullMs = 500;

    readonly IFrameReceiver receiver;
    readonly Socket tcp, udp;
    readonly List<Link> links = [];

    /// <summary>No client sends a longer datagram. One of 64 kB holds thousands of segments, and each would be answered.</summary>
    readonly byte[] buffer = new byte[1 << 11];

    /// <summary>All lines read into it: who comes five thousand times in a second would cost as many.</summary>
    readonly byte[] tcpBuffer = new byte[1 << 16];

    readonly EndPoint anyone = new IPEndPoint(IPAddress.Loopback, 0);
    long opensAt;

    /// <param name="port">0 for any that is free.</param>
    public Listener(int port, IFrameReceiver receiver)
    {
        this.receiver = receiver;
        (tcp, udp) = Bind(port);
        tcp.Listen();
    }

    public int Port => ((IPEndPoint)tcp.LocalEndPoint!).Port;

    public IReadOnlyList<Link> Links => links;

    /// <summary>All that something may arrive at.</summary>
    internal IEnumerable<Socket> Sockets => [.. IsOpen ? [tcp, udp] : (Socket[])[udp], .. links.OfType<TcpLink>().Where(l => !l.IsClosed).Select(l => l.Socket)];

    bool IsOpen => Environment.TickCount64 >= opensAt && HasRoomFor<TcpLink>();

    public void Step()
    {
        for (var i = 0; i < MostNewcomers && IsOpen && tcp.Poll(0, SelectMode.SelectRead); i++)
            Accept();
        for (var i = 0; i < MostDatagrams && udp.Poll(0, SelectMode.SelectRead); i++)
            ReceiveDatagram();
        var turnEndsAt = Environment.TickCount64 + TurnMs;
        for (var i = links.Count - 1; i >= 0; i--)
        {
            var link = links[i];
            if (!link.IsClosed)
                link.Step(turnEndsAt);
            if (!link.IsClosed)
                continue;
            links.RemoveAt(i);
            receiver.OnClosed(link);
        }
        MakeRoomFor<TcpLink>();
        MakeRoomFor<KcpLink>();
    }

    /// <summary>What the system doesn't take is lost, like others on their way.</summary>
    internal static void Send(Socket socket, ReadOnlySpan<byte> datagram, EndPoint to)
    {
        try
        {
            socket.SendTo(datagram, to);
        }
        catch (SocketException)
        {
            // Anybody can write any address on what he sends, even one that there is not.
        }
    }

    public void Dispose()
    {
        foreach (var link in links)
            link.Close();
        tcp.Dispose();
        udp.Dispose();
    }

    /// <summary>Both have the same number, which may be taken for one of them.</summary>
    static (Socket Tcp, Socket Udp) Bind(int port)
    {
        for (var tries = 0; ; tries++)
        {
            var tcp = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
            var udp = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
            try
            {
                // A server that just ended leaves its port unusable for a while otherwise.
                tcp.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.ReuseAddress, !OperatingSystem.IsWindows());
                tcp.Bind(new IPEndPoint(IPAddress.Loopback, port));
                udp.Bind(tcp.LocalEndPoint!);
                return (tcp, udp);
            }
            catch (SocketException)
            {
                tcp.Dispose();
                udp.Dispose();
                if (port != 0 || tries == 20)
                    throw;
            }
        }
    }

    void Accept()
    {
        try
        {
            links.Add(new TcpLink(tcp.Accept(), tcpBuffer, receiver));
        }
        catch (SocketException e)
        {
            if (opensAt == 0)
                Console.Error.WriteLine($"For a moment nobody can come in: {e.Message}");
            opensAt = Environment.TickCount64 + FullMs;
        }
    }

    void ReceiveDatagram()
    {
        var from = anyone;
        int size;
        try
        {
            size = udp.ReceiveFrom(buffer, ref from);
        }
        catch (SocketException)
        {
            // Tells that an earlier datagram found nobody.
            return;
        }
        if (!DatagramHeader.TryRead(buffer.AsSpan(0, size), out var kind, out var channel))
            return;
        switch (kind)
        {
            case DatagramKind.Connect when size == ConnectSize:
                Connect(from, new(buffer.AsSpan(4, 16)));
                break;
            case DatagramKind.Ping when size == DatagramHeader.PingSize:
                Send(udp, buffer.AsSpan(0, size), from);
                break;
            case DatagramKind.Data when Find(from, channel) is { } link:
                link.Receive(buffer.AsSpan(DatagramHeader.Size, size - DatagramHeader.Size));
                break;
            case DatagramKind.Data:
                // All that told the client of the end was lost.
                Send(udp, DatagramHeader.Write(DatagramKind.Disconnect, channel), from);
                break;
            case DatagramKind.Disconnect:
                Find(from, channel)?.Close();
                break;
        }
    }

    void Connect(EndPoint client, Guid attempt)
    {
        var link = links.OfType<KcpLink>().FirstOrDefault(l => l.Attempt == attempt && l.Client.Equals(client));
        if (link == null)
        {
            if (!HasRoomFor<KcpLink>())
                return;
            links.Add(link = new(udp, client, (ulong)Random.Shared.NextInt64(), attempt, receiver));
        }
        link.SendDatagram(DatagramKind.ConnectAck);
    }

    /// <summary>Of the same standing whoever came first has to go first: a word now and then holds no place.</summary>
    void MakeRoomFor<T>() where T : Link
    {
        var missing = links.OfType<T>().Count() - (MostLinks - FreePlaces);
        if (missing <= 0)
            return;
        var latest = Environment.TickCount64 - LeastMs;
        var old = links.OfType<T>().Where(l => l.Standing != Standing.InWorld && l.CameAt <= latest).OrderBy(l => l.Standing).ToArray();
        // Strangers who have just come may fill all places. The few who have said a name would go for nothing then.
        var most = Math.Max(old.Count(l => l.Standing == Standing.Stranger), old.Length - FreePlaces);
        foreach (var link in old.Take(Math.Min(missing, most)))
        {
            link.Close();
            links.Remove(link);
            receiver.OnClosed(link);
        }
    }

    bool HasRoomFor<T>() where T : Link => links.OfType<T>().Count() < MostLinks;

    KcpLink? Find(EndPoint client, ulong channel) => links.OfType<KcpLink>().FirstOrDefault(l => !l.IsClosed && l.Channel == channel && l.Client.Equals(client));
}
