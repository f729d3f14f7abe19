using DAraz;

namespace Quilmet.ZNet;

/// <summary>A UDP socket of the network loop, bound to one peer: the system refuses the datagrams of others.</summary>
public sealed unsafe class ZUdpClient : ZNativeObject
{
    readonly nint looperHandle_;
    Action<ZUdpClient>? onClose_;
    Action<string, int, ZUdpClient>? onError_;
    DataFunc? onData_;

    ZUdpClient(nint handle, nint looperHandle) : base(handle) => looperHandle_ = looperHandle;

    public delegate void DataFunc(ReadOnlySpan<byte> datagram, ZUdpClient client);

    public static ZUdpClient Create(ZNetLooper looper) => new(NativeCalls.udpclient_create(looper.Handle), looper.Handle);

    public override nint LooperHandle => looperHandle_;

    public void SetOnData(DataFunc? onData)
    {
        onData_ = onData;
        NativeCalls.udpclient_setondata(Handle, DataCallback);
    }

    public void SetOnError(Action<string, int, ZUdpClient>? onError)
    {
        onError_ = onError;
        NativeCalls.udpclient_setonerror(Handle, ErrorCallback);
    }

    public void Connect(string ip, int port) => NativeCalls.udpclient_connect(Handle, ip, port);

    public void Start() => NativeCalls.udpclient_start(Handle);

    public void Send(ReadOnlySpan<byte> datagram)
    {
        fixed (byte* p = datagram)
            NativeCalls.udpclient_send(Handle, p, (uint)datagram.Length);
    }

    public void Close(Action<ZUdpClient>? onClose)
    {
        onClose_ = onClose;
        NativeCalls.udpclient_setonclose(Handle, CloseCallback);
        NativeCalls.udpclient_close(Handle);
    }

    public (string Address, int Port) GetRemoteAddr()
    {
        var text = stackalloc byte[256];
        NativeCalls.udpclient_getremoteaddr(Handle, text, out var port);
        return (new((sbyte*)text), port);
    }

    public (string Address, int Port) GetLocalAddr()
    {
        var text = stackalloc byte[256];
        NativeCalls.udpclient_getlocaladdr(Handle, text, out var port);
        return (new((sbyte*)text), port);
    }

    protected override void OnDispose(nint handle) => NativeCalls.udpclient_release(handle);

    protected override void SetUserData(nint handle, nint data) => NativeCalls.udpclient_setuserdata(handle, data);

    protected override nint GetUserData(nint handle) => NativeCalls.udpclient_getuserdata(handle);

    static void DataCallback(byte* data, uint length, nint handle)
    {
        var client = Find<ZUdpClient>(NativeCalls.udpclient_getuserdata(handle));
        try
        {
            client?.onData_?.Invoke(new(data, (int)length), client);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
    }

    static void ErrorCallback(string text, int code, nint handle) => Guard(handle, client =>
    {
        var onError = client.onError_;
        client.onError_ = null;
        onError?.Invoke(text, code, client);
    });

    static void CloseCallback(nint handle) => Guard(handle, static client =>
    {
        var onClose = client.onClose_;
        client.onClose_ = null;
        onClose?.Invoke(client);
    });

    static void Guard(nint handle, Action<ZUdpClient> callback)
    {
        try
        {
            if (Find<ZUdpClient>(NativeCalls.udpclient_getuserdata(handle)) is { } client)
                callback(client);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
    }
}
