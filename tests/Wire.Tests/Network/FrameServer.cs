/*
 * Listens on one loopback port for TCP and for KCP over UDP, cuts what arrives into frames and
 * gives them to the handler together with their Link. One background thread accepts TCP
 * connections, each of which gets a reading thread, and another serves the datagrams and the one
 * KCP session. Handlers therefore run on these threads and not on the test's, and tests must lock
 * what they collect. The socket named datagrams is also the lock for the KCP state. Answers given
 * inside a handler go out when Link.Take has finished, while Link.Send writes at once.
 */
using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using Quilmet.ZNet;
using VeltEngine.Net;

namespace Wire.Tests;

/// <summary>The other side of a channel, over TCP and KCP on one port: cuts frames and leaves the answers to its owner.</summary>
sealed class FrameServer : IDisposable
{
    public delegate void FrameHandler(Link link, ReadOnlySpan<byte> frame);

    readonly TcpListener listener;
    /// <summary>
    /// The receive gives up after 5 milliseconds, so the loop can move KCP on and notice the end
    /// even when nothing arrives.
    /// </summary>
    readonly Socket datagrams = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { ReceiveTimeout = 5 };
    readonly FrameHandler onFrame;
    /// <summary>
    /// The fixed seed repeats the same sequence of draws; they are made while the lock on datagrams
    /// is held, as Random is not thread-safe.
    /// </summary>
    readonly Random random = new(3);
    volatile bool stopped;

    public FrameServer(FrameHandler onFrame)
    {
        this.onFrame = onFrame;
        // Listen also binds the datagram socket, so it has to come before the threads that use
        // both.
        listener = Listen();
        Port = ((IPEndPoint)listener.LocalEndpoint).Port;
        Run(Accept);
        Run(ServeDatagrams);
    }

    public int Port { get; }

    /// <summary>The last connection that came in.</summary>
    public Link? Last { get; private set; }

    /// <summary>Part of the datagrams that get lost, in both directions.</summary>
    public double Loss { get; set; }

    public void Dispose()
    {
        // Closing comes first: over KCP it sends a datagram, and the datagram thread disposes the
        // socket soon after it sees stopped.
        Last?.Close();
        stopped = true;
        listener.Stop();
    }

    /// <summary>A datagram of this kind for the present channel with that content, none when the channel is gone.</summary>
    public void SendDamaged(int kind, byte[] content)
    {
        // Kind 0 gives the header of ordinary data, other kinds the magic numbers after it. A TCP
        // link has no To, so nothing is sent for it.
        lock (datagrams)
            if (Last?.To is { } to)
                Send([.. Datagram(ZUdp.KcpDataMagicNumber + (uint)kind, Last.Channel), .. content], to);
    }

    /// <summary>On a port that is free for both.</summary>
    TcpListener Listen()
    {
        while (true)
        {
            // Port 0 lets the system choose a free TCP port. If the same number is taken for UDP,
            // Bind throws, the listener is given up and the next port is tried.
            var listener = new TcpListener(IPAddress.Loopback, 0);
            listener.Start();
            try
            {
                datagrams.Bind(listener.LocalEndpoint);
                return listener;
            }
            catch (SocketException)
            {
                listener.Dispose();
            }
        }
    }

    /// <summary>
    /// Socket errors end a loop quietly at any time, other exceptions just after stopped is set.
    /// Before that, an exception such as a failed assertion in a handler stays unhandled and brings
    /// the process down.
    /// </summary>
    void Run(Action loop) => new Thread(() =>
    {
        try
        {
            loop();
        }
        catch (Exception e) when (stopped || e is SocketException or ObjectDisposedException or IOException)
        {
            // The other side, or the test, has ended.
        }
    }) { IsBackground = true }.Start();

    void Accept()
    {
        while (!stopped)
        {
            var socket = listener.AcceptSocket();
            socket.NoDelay = true;
            // Last is replaced here, on the accepting thread, so a client may be connected a
            // moment before it changes.
            var link = Last = new Link(onFrame, bytes => socket.Send(bytes), socket.Dispose);
            Run(() =>
            {
                var buffer = new byte[1 << 16];
                // Receive gives 0 when the client has shut down its side, and then IsEnded is set.
                // When the server closes the socket itself, Receive throws and Run ends the thread
                // without setting it.
                for (int count; (count = socket.Receive(buffer)) > 0;)
                    link.Take(buffer.AsSpan(0, count));
                link.IsEnded = true;
                socket.Dispose();
            });
        }
    }

    void ServeDatagrams()
    {
        byte[] buffer = new byte[2048], message = new byte[1 << 16];
        var anyone = new IPEndPoint(IPAddress.Loopback, 0);
        var from = anyone.Serialize();
        KcpSession? kcp = null;
        Link? link = null;
        var present = Guid.Empty;
        for (uint channel = 100; !stopped;)
        {
            var count = 0;
            try
            {
                count = datagrams.ReceiveFrom(buffer, SocketFlags.None, from);
            }
            catch (SocketException e) when (e.SocketErrorCode is SocketError.TimedOut or SocketError.WouldBlock)
            {
            }
            lock (datagrams)
            {
                // NextDouble is at least 0 and below 1, so a Loss of 0 drops nothing and 0.2 drops
                // about one datagram in five. What is sent by KCP is drawn for separately in
                // OpenChannel; pings and acknowledged connects go back without a draw.
                if (count > 0 && random.NextDouble() >= Loss)
                    switch (BinaryPrimitives.ReadUInt32LittleEndian(buffer))
                    {
                        case ZUdp.RawPingMagicNumber:
                            Send(buffer.AsSpan(0, count), from);
                            break;
                        case ZUdp.ConnectMagicNumber:
                            // The request id follows the four magic bytes. A repeated request with
                            // the same id gets the same acknowledgement again and keeps its
                            // session; a new id opens the next channel, starting at 101.
                            var request = new Guid(buffer.AsSpan(4, 16));
                            if (request != present)
                                (kcp, Last) = (OpenChannel(++channel, anyone.Create(from).Serialize(), out link), link);
                            present = request;
                            Send(Datagram(ZUdp.ConnectAckMagicNumber, channel), from);
                            break;
                        // A disconnect from another address, such as that of an earlier client
                        // socket, leaves the present session alone.
                        case ZUdp.DisconnectMagicNumber when link?.To?.Equals(from) == true:
                            kcp = null;
                            break;
                        case ZUdp.KcpDataMagicNumber:
                            kcp?.Input(buffer.AsSpan(ZUdp.DataMsgHeaderSize, count - ZUdp.DataMsgHeaderSize));
                            break;
                    }
                if (kcp == null)
                    continue;
                kcp.Update((uint)Environment.TickCount);
                if (kcp.CanSend)
                    kcp.Flush((uint)Environment.TickCount);
                // The handler runs under the lock here. The link's sender takes the same lock
                // again, which is allowed on the same thread.
                while (kcp.PeekSize() > 0)
                    link!.Take(message.AsSpan(0, kcp.Recv(message)));
            }
        }
        datagrams.Dispose();
    }

    void Send(ReadOnlySpan<byte> datagram, SocketAddress to) => datagrams.SendTo(datagram, SocketFlags.None, to);

    KcpSession OpenChannel(uint channel, SocketAddress to, out Link link)
    {
        // One buffer serves the whole session: the header stays and the content is overwritten for
        // each datagram. Its 512 bytes of room match the MTU set below.
        byte[] datagram = [.. Datagram(ZUdp.KcpDataMagicNumber, channel), .. new byte[512]];
        var kcp = new KcpSession(channel, (bytes, length) =>
        {
            bytes.AsSpan(0, length).CopyTo(datagram.AsSpan(ZUdp.DataMsgHeaderSize));
            if (random.NextDouble() >= Loss)
                Send(datagram.AsSpan(0, ZUdp.DataMsgHeaderSize + length), to);
        });
        kcp.NoDelay(1, 10, 2, 1);
        kcp.WindowSize(128, 128);
        kcp.SetMtu(512);
        link = new(onFrame, bytes =>
        {
            lock (datagrams)
            {
                // Long data goes in pieces of at most 1024 bytes, so 2500 become 1024, 1024 and
                // 452. Frames survive this because the receiver joins the bytes again.
                for (; !bytes.IsEmpty; bytes = bytes[Math.Min(bytes.Length, 1024)..])
                    kcp.Send(bytes[..Math.Min(bytes.Length, 1024)]);
                kcp.Flush((uint)Environment.TickCount);
            }
        }, () => Send(Datagram(ZUdp.DisconnectMagicNumber, channel), to)) { To = to, Channel = channel };
        return kcp;
    }

    static byte[] Datagram(uint magic, ulong channel)
    {
        var bytes = new byte[ZUdp.DataMsgHeaderSize];
        BinaryPrimitives.WriteUInt32LittleEndian(bytes, magic);
        BinaryPrimitives.WriteUInt64LittleEndian(bytes.AsSpan(4), channel);
        return bytes;
    }

    public delegate void Sender(ReadOnlySpan<byte> bytes);

    /// <summary>One connection. What is written while frames are handled leaves together after them.</summary>
    public sealed class Link(FrameHandler onFrame, Sender send, Action close)
    {
        /// <summary>
        /// The first count bytes of received wait for the rest of their frame; the first written
        /// bytes of answers wait for the end of Take.
        /// </summary>
        byte[] received = new byte[1 << 16], answers = new byte[1 << 16];
        int count, written;

        /// <summary>Over KCP.</summary>
        public SocketAddress? To { get; init; }

        public uint Channel { get; init; }

        /// <summary>Whether the client has closed a TCP connection.</summary>
        public bool IsEnded { get; set; }

        public void Take(ReadOnlySpan<byte> bytes)
        {
            if (received.Length < count + bytes.Length)
                Array.Resize(ref received, (count + bytes.Length) * 2);
            bytes.CopyTo(received.AsSpan(count));
            count += bytes.Length;
            var start = 0;
            // A size counts its own four bytes. With 25 bytes that hold two frames of 10, the
            // handler runs twice and 5 bytes move to the front for the next Take. The span points
            // into this buffer, so a handler must copy what it keeps.
            for (int size; count - start >= 4 && count - start >= (size = BinaryPrimitives.ReadInt32BigEndian(received.AsSpan(start))); start += size)
                onFrame(this, received.AsSpan(start, size));
            received.AsSpan(start, count - start).CopyTo(received);
            count -= start;
            if (written > 0)
                send(answers.AsSpan(0, written));
            written = 0;
        }

        /// <summary>
        /// To be called from the handler, on the thread that runs Take: there is no lock, and the
        /// bytes leave when Take ends.
        /// </summary>
        public void Answer(ReadOnlySpan<byte> frame)
        {
            if (answers.Length < written + frame.Length)
                Array.Resize(ref answers, (written + frame.Length) * 2);
            frame.CopyTo(answers.AsSpan(written));
            written += frame.Length;
        }

        /// <summary>From any thread, at once.</summary>
        public void Send(params ReadOnlySpan<byte[]> frames)
        {
            foreach (var frame in frames)
                send(frame);
        }

        public void Close() => close();
    }
}
