using System.Net.Sockets;

namespace VexorServer.Net;

sealed class TcpLink : Link
{
    /// <summary>A client that lets so much lie is gone.</summary>
    const int MostUnsent = 1 << 25;

    readonly Socket socket;
    readonly byte[] buffer = new byte[1 << 16];
    byte[] unsent = [];

    public TcpLink(Socket socket, IFrameReceiver receiver) : base(receiver)
    {
        this.socket = socket;
        socket.NoDelay = true;
        // Nobody waits for a client that is slow to read.
        socket.Blocking = false;
    }

    public Socket Socket => socket;

    public override void Send(ReadOnlySpan<byte> frame)
    {
        if (IsClosed)
            return;
        unsent = [.. unsent, .. frame];
        Flush();
        if (unsent.Length > MostUnsent)
            Close();
    }

    internal override void Step()
    {
        Flush();
        while (!IsClosed)
        {
            var size = socket.Receive(buffer, SocketFlags.None, out var error);
            if (error == SocketError.WouldBlock)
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
            // With bytes left unread the system would not deliver what was sent last.
            socket.Shutdown(SocketShutdown.Send);
            while (socket.Available > 0 && socket.Receive(buffer) > 0) { }
        }
        catch (SocketException)
        {
            // The client has closed it already.
        }
        socket.Dispose();
    }

    void Flush()
    {
        while (!IsClosed && unsent.Length > 0)
        {
            var size = socket.Send(unsent, SocketFlags.None, out var error);
            if (error == SocketError.WouldBlock)
                return;
            if (error != SocketError.Success)
                Close();
            else
                unsent = unsent[size..];
        }
    }
}
