using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using System.Text;

namespace VeltEngine.Net;

/// <summary>What TCP and UDP clients share: the address, reading, and errors.</summary>
abstract unsafe class NetSocket(NetLooper looper) : NetMember(looper)
{
    const int ReadSize = 64 * 1024, ReadsInOneTurn = 16;

    readonly NetLooper looper = looper;
    SocketAsyncEventArgs? reading;
    byte* readBuffer;
    bool failed;

    public DataCallback? OnData;
    public ErrorCallback? OnError;

    protected Socket? Socket;
    IPEndPoint? remote, local;

    public void Connect(string ip, int port)
    {
        if (Socket != null || IsClosing)
            return;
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
        var buffer = GC.AllocateUninitializedArray<byte>(ReadSize, pinned: true);
        readBuffer = (byte*)Marshal.UnsafeAddrOfPinnedArrayElement(buffer, 0);
        reading = NewOperation(NetTurn.Received);
        reading.SetBuffer(buffer, 0, ReadSize);
        Read();
    }

    /// <summary>From any thread; writes an empty text while the address is not known.</summary>
    public static void WriteAddress(IPEndPoint? address, byte* text256, out int port)
    {
        port = address?.Port ?? 0;
        var text = new Span<byte>(text256, 256);
        text[Encoding.UTF8.GetBytes(address?.Address.ToString() ?? "", text)] = 0;
    }

    public IPEndPoint? Remote => remote;
    public IPEndPoint? Local => local;

    protected abstract void Open(IPEndPoint remote);

    /// <summary>Nothing more was read. Returns whether to read on.</summary>
    protected abstract bool ReadNothing();

    protected void RememberLocalAddress() => local = Socket?.LocalEndPoint as IPEndPoint;

    protected override void Go(NetTurn turn)
    {
        if (turn == NetTurn.Refused)
            Fail(SocketError.AddressNotAvailable);
        else if (turn == NetTurn.Receive || turn == NetTurn.Received && TakeRead())
            Read();
    }

    protected SocketAsyncEventArgs NewOperation(NetTurn turn)
    {
        var operation = new SocketAsyncEventArgs(true);
        operation.Completed += (_, _) => looper.Post(this, turn);
        return operation;
    }

    protected void Fail(SocketError error)
    {
        if (failed || IsClosing)
            return;
        failed = true;
        try
        {
            OnError?.Invoke(new SocketException((int)error).Message, (int)error, Handle);
        }
        catch (Exception e)
        {
            EngineConsole.LogException(e);
        }
    }

    protected override void ShutDown() => Socket?.Dispose();
    protected override void CleanUp() => reading?.Dispose();

    void Read()
    {
        for (var i = 0; i < ReadsInOneTurn; i++)
        {
            BeginWait();
            if (Socket!.ReceiveAsync(reading!))
                return;
            EndWait();
            if (!TakeRead())
                return;
        }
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
        if (reading.BytesTransferred == 0)
            return ReadNothing() && !IsClosing;
        try
        {
            OnData?.Invoke(readBuffer, (uint)reading.BytesTransferred, Handle);
        }
        catch (Exception e)
        {
            EngineConsole.LogException(e);
        }
        return !IsClosing;
    }
}
