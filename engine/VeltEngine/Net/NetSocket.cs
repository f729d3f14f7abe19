/*
 * Connects by address and reads in turns of the loop. Connect parses the address and leaves the
 * making of the socket to Open; Start then posts a Receive turn, which leads to Read. A receive
 * that finishes at once is taken in place, one that takes longer comes back as a Received turn,
 * and TakeRead hands the bytes on and says whether to continue. Closing disposes the socket, while
 * the read operation is kept until nothing is pending.
 */
using System.Net;
using System.Net.Sockets;

namespace VeltEngine.Net;

/// <summary>What TCP and UDP clients share: the address, reading, and errors.</summary>
public abstract class NetSocket(NetLooper looper) : NetMember(looper)
{
    const int ReadSize = 64 * 1024, ReadsInOneTurn = 16;

    readonly NetLooper looper = looper;
    SocketAsyncEventArgs? reading;
    bool failed;

    public DataFunc? OnData;
    public Action<string, int>? OnError;

    internal Socket? Socket { get; private protected set; }

    /// <summary>How much was read and handed on; the end of a connection counts one.</summary>
    internal long Taken { get; private set; }

    IPEndPoint? remote, local;

    public void Connect(string ip, int port)
    {
        if (Socket != null || IsClosing)
            return;
        // A bad address or a port outside 1 to 65535 is answered by a later turn, so OnError does
        // not run inside Connect.
        if (!IPAddress.TryParse(ip, out var address) || port is < 1 or > IPEndPoint.MaxPort)
        {
            Later(NetTurn.Refused);
            return;
        }
        remote = new(address, port);
        Open(remote);
    }

    /// <summary>Begins to read. Bytes that came before wait in the system.</summary>
    public void Start()
    {
        if (Socket == null || reading != null || IsClosing)
            return;
        reading = NewOperation(NetTurn.Received);
        // Pinned, so the buffer stays in place while the system writes to it. It may start with
        // random content, as no more than the bytes received are handed on.
        reading.SetBuffer(GC.AllocateUninitializedArray<byte>(ReadSize, pinned: true), 0, ReadSize);
        Later(NetTurn.Receive);
    }

    /// <summary>Both addresses from any thread; null while they are not known.</summary>
    public IPEndPoint? Remote => remote;
    public IPEndPoint? Local => local;

    private protected abstract void Open(IPEndPoint remote);

    /// <summary>Nothing more was read. Returns whether to read on.</summary>
    private protected abstract bool ReadNothing();

    private protected void RememberLocalAddress() => local = Socket?.LocalEndPoint as IPEndPoint;

    private protected override void Go(NetTurn turn)
    {
        if (turn == NetTurn.Refused)
            Fail(SocketError.AddressNotAvailable);
        else if (turn == NetTurn.Receive || turn == NetTurn.Received && TakeRead())
            Read();
    }

    private protected SocketAsyncEventArgs NewOperation(NetTurn turn)
    {
        var operation = new SocketAsyncEventArgs(true);
        operation.Completed += (_, _) => looper.Post(this, turn);
        return operation;
    }

    private protected void Fail(SocketError error)
    {
        // One error at most is told, and none once the close has begun.
        if (failed || IsClosing)
            return;
        failed = true;
        try
        {
            OnError?.Invoke(new SocketException((int)error).Message, (int)error);
        }
        catch (Exception e)
        {
            EngineConsole.LogException(e);
        }
    }

    private protected override void ShutDown() => Socket?.Dispose();
    private protected override void CleanUp() => reading?.Dispose();

    void Read()
    {
        for (var i = 0; i < ReadsInOneTurn; i++)
        {
            // True means that a Received turn will come and settle the count. False means that the
            // result is already there and no event follows, so the count is taken back here.
            BeginWait();
            if (Socket!.ReceiveAsync(reading!))
                return;
            EndWait();
            if (!TakeRead())
                return;
        }
        // After 16 reads that finished at once, other members and the timers get their turn before
        // this socket reads on.
        Later(NetTurn.Receive);
    }

    /// <summary>Returns whether to read on.</summary>
    bool TakeRead()
    {
        if (reading!.SocketError != SocketError.Success)
        {
            Fail(reading.SocketError);
            return false;
        }
        // An empty read still adds 1, so reads of 100 and 0 bytes make 101.
        Taken += Math.Max(reading.BytesTransferred, 1);
        if (reading.BytesTransferred == 0)
            return ReadNothing() && !IsClosing;
        try
        {
            // The span lies in the buffer that the next receive overwrites; a handler that keeps
            // the bytes must copy them.
            OnData?.Invoke(reading.MemoryBuffer.Span[..reading.BytesTransferred]);
        }
        catch (Exception e)
        {
            EngineConsole.LogException(e);
        }
        // The handler may have closed the socket, which must then not be read again.
        return !IsClosing;
    }
}
