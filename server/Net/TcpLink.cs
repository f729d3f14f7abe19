using System.Net.Sockets;

namespace VexorServer.Net;

sealed class TcpLink : Link
{
    readonly Socket socket;
    readonly byte[] buffer = new byte[1 << 16];

    public TcpLink(Socket socket, IFrameReceiver receiver) : base(receiver)
    {
        this.socket = socket;
        socket.NoDelay = true;
        // A client that takes nothing for so long is gone.
        socket.SendTimeout = 5000;
    }

    public Socket Socket => socket;

    public override void Send(ReadOnlySpan<byte> frame)
    {
        if (IsClosed)
            return;
        try
        {
            while (!frame.IsEmpty)
                frame = frame[socket.Send(frame)..];
        }
        catch (SocketException)
        {
            Close();
        }
    }

    internal override void Step()
    {
        try
        {
            while (!IsClosed && socket.Poll(0, SelectMode.SelectRead))
            {
                var size = socket.Receive(buffer);
                if (size == 0)
                    Close();
                else
                    Take(buffer.AsSpan(0, size));
            }
        }
        catch (SocketException)
        {
            Close();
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
}
