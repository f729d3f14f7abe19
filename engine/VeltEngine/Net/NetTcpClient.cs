/*
 * Connects and sends in turns of the loop. Open starts the connect, and the Connected turn creates
 * the send operation; before that, Send does nothing. Send appends to the gathering buffer, and
 * Flush swaps it with the leaving one and gives that to the system. While a send runs, isSending
 * holds Flush back, and the Sent turn goes on with it. A shutdown asked for meanwhile waits until
 * both buffers are empty.
 */
using System.Net;
using System.Net.Sockets;

namespace VeltEngine.Net;

/// <summary>A TCP connection. While the system works on one part of what is to be sent, the next part gathers in a second buffer.</summary>
public sealed class NetTcpClient(NetLooper looper) : NetSocket(looper)
{
    readonly NetLooper looper = looper;
    SocketAsyncEventArgs? connecting, sending;
    byte[] gathering = new byte[4096], leaving = new byte[4096];
    /// <summary>
    /// In the leaving buffer, total bytes are to go and left of them are gone. With 100 of 300
    /// sent, left is 100 and the next send covers 200. The bytes in the gathering buffer are
    /// counted by gathered.
    /// </summary>
    int gathered, left, total;
    SocketShutdown? shutdown;
    bool isConnecting, isSending;

    public Action? OnConnected, OnEnd;

    public void Send(ReadOnlySpan<byte> bytes)
    {
        // Receive is 0, Send 1 and Both 2, so closing the receiving side alone lets sending go on;
        // a null shutdown compares as false.
        if (sending == null || IsClosing || shutdown >= SocketShutdown.Send)
            return;
        // Grows at least twofold: 4000 bytes gathered and 200 more need 4200, so 4096 becomes
        // 8192. The leaving buffer is not touched, as the system may be reading it.
        if (gathered + bytes.Length > gathering.Length)
            Array.Resize(ref gathering, Math.Max(gathered + bytes.Length, gathering.Length * 2));
        bytes.CopyTo(gathering.AsSpan(gathered));
        gathered += bytes.Length;
        if (!isSending)
            Flush();
    }

    public void SetNoDelay(bool on)
    {
        try
        {
            if (!IsClosing)
                Socket?.NoDelay = on;
        }
        catch (SocketException)
        {
            // A connection that broke reports it when it is read.
        }
    }

    /// <summary>What was given to <see cref="Send"/> before still leaves.</summary>
    public void Shutdown(SocketShutdown mode)
    {
        shutdown = mode;
        if (!isSending)
            ShutdownNow();
    }

    private protected override void Open(IPEndPoint remote)
    {
        Socket = new(remote.AddressFamily, SocketType.Stream, ProtocolType.Tcp);
        connecting = NewOperation(NetTurn.Connected);
        connecting.RemoteEndPoint = remote;
        SetConnecting(true);
        BeginWait();
        // A connect that is over at once raises no event. A posted turn stands in for it, so its
        // outcome is not told from inside Connect.
        if (!Socket.ConnectAsync(connecting))
        {
            EndWait();
            Later(NetTurn.Connected);
        }
    }

    private protected override void Go(NetTurn turn)
    {
        if (turn == NetTurn.Connected)
            TakeConnection();
        else if (turn == NetTurn.Sent)
        {
            isSending = false;
            if (TakeSent())
                Flush();
        }
        else
            base.Go(turn);
    }

    private protected override bool ReadNothing()
    {
        Tell(OnEnd);
        return false;
    }

    private protected override void ShutDown()
    {
        SetConnecting(false);
        base.ShutDown();
    }

    private protected override void CleanUp()
    {
        base.CleanUp();
        connecting?.Dispose();
        sending?.Dispose();
    }

    void SetConnecting(bool value)
    {
        // The answer to the connect and a later close both pass false, yet the loop's count may go
        // down just once.
        if (value != isConnecting)
            looper.Connecting += value ? 1 : -1;
        isConnecting = value;
    }

    void TakeConnection()
    {
        SetConnecting(false);
        if (connecting!.SocketError != SocketError.Success)
        {
            Fail(connecting.SocketError);
            return;
        }
        RememberLocalAddress();
        sending = NewOperation(NetTurn.Sent);
        Tell(OnConnected);
    }

    void Flush()
    {
        while (left < total || gathered > 0)
        {
            // The swap waits until the leaving buffer is all sent, which keeps the bytes in order.
            if (left == total)
            {
                (gathering, leaving) = (leaving, gathering);
                (left, total, gathered) = (0, gathered, 0);
            }
            sending!.SetBuffer(leaving, left, total - left);
            BeginWait();
            // When true, the leaving buffer belongs to the system until the Sent turn comes.
            isSending = Socket!.SendAsync(sending);
            if (isSending)
                return;
            EndWait();
            if (!TakeSent())
                return;
        }
        if (shutdown != null)
            ShutdownNow();
    }

    bool TakeSent()
    {
        // The system may take a part of the bytes; Flush then sends the rest from left on. After
        // an error, what both buffers still hold is dropped.
        left += sending!.BytesTransferred;
        if (sending.SocketError == SocketError.Success)
            return true;
        (left, total, gathered) = (0, 0, 0);
        Fail(sending.SocketError);
        return false;
    }

    void ShutdownNow()
    {
        try
        {
            if (!IsClosing)
                Socket?.Shutdown(shutdown!.Value);
        }
        catch (SocketException)
        {
            // The peer was faster.
        }
    }
}
