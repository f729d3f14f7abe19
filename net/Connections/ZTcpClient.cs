/*
 * Wraps a native TCP client handle that belongs to one loop. Create makes it, Connect registers
 * the native callbacks and begins the attempt, and Start, called once connected, puts the stream
 * handler in place and begins to read. The delegates are kept in fields, where the static
 * callbacks look them up when the native side reports an event.
 */
using DAraz;

namespace Quilmet.ZNet;

/// <summary>A TCP socket of the network loop.</summary>
public sealed unsafe partial class ZTcpClient : ZNativeObject
{
    readonly nint looperHandle_;
    Action<string, int, ZTcpClient>? onError_;
    Action<ZTcpClient>? onConnect_;
    Action<ZTcpClient>? onClose_;
    DataFunc? onData_;
    Action<ZTcpClient>? onEnd_;

    ZTcpClient(nint handle, nint looperHandle) : base(handle) => looperHandle_ = looperHandle;

    public delegate void DataFunc(ReadOnlySpan<byte> bytes, ZTcpClient client);

    public static ZTcpClient Create(ZNetLooper loop) => new(NativeCalls.tcpclient_create(loop.Handle), loop.Handle);

    public override nint LooperHandle => looperHandle_;

    /// <summary>Answers with exactly one of the two callbacks.</summary>
    public void Connect(string ip, int port, Action<ZTcpClient> onConnect, Action<string, int, ZTcpClient> onError)
    {
        (onConnect_, onError_) = (onConnect, onError);
        // All four are registered before the attempt begins, so that no outcome of it can go
        // unheard.
        NativeCalls.tcpclient_setonconnected(Handle, ConnectedCallback);
        NativeCalls.tcpclient_setonerror(Handle, ErrorCallback);
        NativeCalls.tcpclient_setonclose(Handle, CloseCallback);
        NativeCalls.tcpclient_setonend(Handle, EndCallback);
        NativeCalls.tcpclient_connect(Handle, ip, port);
    }

    /// <summary>Begins to read.</summary>
    public void Start(IStreamHandler handler)
    {
        (onError_, onData_, onEnd_) = (handler.OnError, handler.OnData, handler.OnEnd);
        // The handler's delegates are already in the fields here; a block that came before them
        // would be dropped by DataCallback.
        NativeCalls.tcpclient_setondata(Handle, DataCallback);
        NativeCalls.tcpclient_start(Handle);
    }

    /// <summary>The bytes are the caller's again at once.</summary>
    public void Send(ReadOnlySpan<byte> bytes)
    {
        // Pinned for the length of the native call, so the garbage collector cannot move the
        // bytes. For an empty span p is null and the length 0.
        fixed (byte* p = bytes)
            NativeCalls.tcpclient_send(Handle, p, (uint)bytes.Length);
    }

    public void SetNoDelay(bool on) => NativeCalls.tcpclient_setnodelay(Handle, on);

    /// <summary>Ends both directions.</summary>
    public void Shutdown() => NativeCalls.tcpclient_shutdown(Handle, 2);

    public void Close(Action<ZTcpClient>? onClose)
    {
        // Stored first, because CloseCallback takes it from the field. The native registration for
        // that callback was made in Connect.
        onClose_ = onClose;
        NativeCalls.tcpclient_close(Handle);
    }

    public (string Address, int Port) GetRemoteAddr()
    {
        var text = stackalloc byte[256];
        // The string is read up to the first zero byte, so the native side has to end the address
        // within these 256 bytes.
        NativeCalls.tcpclient_getremoteaddr(Handle, text, out var port);
        return (new((sbyte*)text), port);
    }

    public (string Address, int Port) GetLocalAddr()
    {
        var text = stackalloc byte[256];
        NativeCalls.tcpclient_getlocaladdr(Handle, text, out var port);
        return (new((sbyte*)text), port);
    }

    protected override void OnDispose(nint handle) => NativeCalls.tcpclient_release(handle);

    /// <summary>
    /// The slot in which the callbacks look up their client; any other value in it would cut them
    /// off.
    /// </summary>
    protected override void SetUserData(nint handle, nint data) => NativeCalls.tcpclient_setuserdata(handle, data);

    protected override nint GetUserData(nint handle) => NativeCalls.tcpclient_getuserdata(handle);
}
