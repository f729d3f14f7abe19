/*
 * Carries frames over a KCP session, whose segments travel as Data datagrams. Send queues bytes,
 * Receive feeds in what the listener got, and Exchange, called from the base's Step, updates the
 * session, hands messages to Take and flushes. Too much unsent, a refused segment or a long
 * silence closes the link, and CloseSocket then ends the session.
 */
using System.Net;
using System.Net.Sockets;
using VeltEngine.Net;

namespace VexorServer.Net;

/// <summary>A connection over datagrams, which the listener's socket receives for it.</summary>
sealed class KcpLink : Link
{
    const int PieceSize = 1024;

    /// <summary>A client that lets so many segments lie is gone.</summary>
    const int MostUnsent = 1 << 16;

    /// <summary>
    /// Shared with the listener, so CloseSocket leaves it open.
    /// </summary>
    readonly Socket socket;
    readonly KcpSession kcp;
    byte[] message = new byte[PieceSize];
    /// <summary>
    /// Counts from the start, so a client that never sends anything is closed as well.
    /// </summary>
    long heardAt = Environment.TickCount64;

    public KcpLink(Socket socket, EndPoint client, ulong channel, Guid attempt, IFrameReceiver receiver) : base(receiver)
    {
        this.socket = socket;
        (Client, Channel, Attempt) = (client, channel, attempt);
        kcp = new((uint)channel, (bytes, length) => SendDatagram(DatagramKind.Data, bytes.AsSpan(0, length)));
        kcp.NoDelay(1, 10, 2, 1);
        kcp.WindowSize(128, 128);
        kcp.SetMtu(512);
    }

    public EndPoint Client { get; }

    public ulong Channel { get; }

    /// <summary>The client's name for its try to connect; it repeats the request.</summary>
    public Guid Attempt { get; }

    public void SendDatagram(DatagramKind kind, ReadOnlySpan<byte> content = default) =>
        Listener.Send(socket, [.. DatagramHeader.Write(kind, Channel), .. content], Client);

    public override void Send(ReadOnlySpan<byte> frame)
    {
        if (IsClosed)
            return;
        // 2500 bytes go as 1024, 1024 and 452; the other end has to join them by the frame's
        // length.
        for (; !frame.IsEmpty; frame = frame[Math.Min(frame.Length, PieceSize)..])
            kcp.Send(frame[..Math.Min(frame.Length, PieceSize)]);
        if (kcp.Waiting > MostUnsent)
            Close();
    }

    public void Receive(ReadOnlySpan<byte> segments)
    {
        heardAt = Environment.TickCount64;
        if (kcp.Input(segments) != 0)
            Close();
    }

    protected override void Exchange()
    {
        kcp.Update((uint)Environment.TickCount64);
        // When the turn is over, messages stay in the session until the next step.
        for (int size; HasTurn && (size = kcp.PeekSize()) > 0;)
        {
            if (message.Length < size)
                message = new byte[size];
            Take(message.AsSpan(0, kcp.Recv(message)));
        }
        if (kcp.CanSend)
            kcp.Flush((uint)Environment.TickCount64);
        if (Environment.TickCount64 - heardAt > SilenceMs)
            Close();
    }

    protected override void CloseSocket()
    {
        // Last words leave before the end is told.
        kcp.Flush((uint)Environment.TickCount64);
        // Datagrams can get lost, so this one goes out four times.
        for (var i = 0; i < 4; i++)
            SendDatagram(DatagramKind.Disconnect);
        kcp.Dispose();
    }
}
