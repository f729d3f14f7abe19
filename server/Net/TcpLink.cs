using System.Net.Sockets;

namespace VexorServer.Net;

sealed class TcpLink : Link
{
    /// <summary>A client that lets so much lie is gone.</summary>
    const int MostUnsent = 1 << 25;

    /// <summary>In one step. Then it is the others' turn.</summary>
    const int MostReads = 4;

    readonly Socket socket;
    readonly byte[] buffer;
    readonly ByteQueue unsent = new();
    long takenAt;

    /// <summary>Nothing can be sent any more, but he may have said something before he went.</summary>
    bool isGone;

    /// <param name="buffer">For what comes in, until it is taken.</param>
    public TcpLink(Socket socket, byte[] buffer, IFrameReceiver receiver) : base(receiver)
    {
        (this.socket, this.buffer) = (socket, buffer);
        socket.NoDelay = true;
        // Nobody waits for a client that is slow to read.
        socket.Blocking = false;
    }

    public Socket Socket => socket;

    public override void Send(ReadOnlySpan<byte> frame)
    {
        if (IsClosed || isGone)
            return;
        var isFirst = unsent.Count == 0;
        unsent.Add(frame);
        if (isFirst)
        {
            takenAt = Environment.TickCount64;
            Flush();
        }
        if (unsent.Count > MostUnsent)
            Close();
    }

    protected override void Exchange()
    {
        Flush();
        if (unsent.Count > 0 && Environment.TickCount64 - takenAt > SilenceMs)
            Close();
        for (var reads = 0; reads < MostReads && HasTurn; reads++)
        {
            var size = socket.Receive(buffer, SocketFlags.None, out var error);
            if (error == SocketError.WouldBlock && !isGone)
                return;
            if (error != SocketError.Success || size == 0)
                Close();
            else
                Take(buffer.AsSpan(0, size));
        }
    }

    protected override void CloseSocket()
    {
        try
        {
            // With bytes left unread the system would not deliver what was sent last. Whoever goes on talking does without.
            socket.Shutdown(SocketShutdown.Send);
            for (var reads = 0; reads < MostReads && socket.Available > 0 && socket.Receive(buffer) > 0; reads++) { }
        }
        catch (SocketException)
        {
            // The client has closed it already.
        }
        socket.Dispose();
    }

    void Flush()
    {
        while (unsent.Count > 0)
        {
            var size = socket.Send(unsent.Waiting, SocketFlags.None, out var error);
            if (error == SocketError.WouldBlock)
                return;
            isGone = error != SocketError.Success;
            unsent.Remove(isGone ? unsent.Count : size);
            takenAt = Environment.TickCount64;
        }
    }
}
