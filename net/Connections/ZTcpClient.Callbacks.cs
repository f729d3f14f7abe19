/*
 * Receives the native socket's events and passes them to the managed client. Each callback gets
 * only a native handle, finds the ZTcpClient through the handle's user data, and runs the delegate
 * that Connect, Start or Close stored. Exceptions are logged here, because they must not unwind
 * into native code.
 */
using DAraz;

namespace Quilmet.ZNet;

// Each of connect, error, close and end is told once, and no data comes after the last three.
public sealed unsafe partial class ZTcpClient
{
    static void ConnectedCallback(nint handle) => Guard(handle, static client =>
    {
        // Cleared before the call and not after it, so a callback that a handler sets anew from
        // inside survives.
        var onConnect = client.onConnect_;
        client.onConnect_ = null;
        onConnect?.Invoke(client);
    });

    static void CloseCallback(nint handle) => Guard(handle, static client =>
    {
        var onClose = client.onClose_;
        (client.onClose_, client.onData_) = (null, null);
        onClose?.Invoke(client);
    });

    static void EndCallback(nint handle) => Guard(handle, static client =>
    {
        var onEnd = client.onEnd_;
        (client.onEnd_, client.onData_) = (null, null);
        onEnd?.Invoke(client);
    });

    static void ErrorCallback(string text, int code, nint handle) => Guard(handle, client =>
    {
        var onError = client.onError_;
        (client.onError_, client.onData_) = (null, null);
        onError?.Invoke(text, code, client);
    });

    /// <summary>
    /// Does its own lookup, since going through Guard would need a closure over data and length for
    /// every block. The span lies directly on the native buffer, so a handler copies what it wants
    /// to keep.
    /// </summary>
    static void DataCallback(byte* data, uint length, nint handle)
    {
        var client = Find<ZTcpClient>(NativeCalls.tcpclient_getuserdata(handle));
        try
        {
            client?.onData_?.Invoke(new(data, (int)length), client);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
    }

    static void Guard(nint handle, Action<ZTcpClient> callback)
    {
        try
        {
            if (Find<ZTcpClient>(NativeCalls.tcpclient_getuserdata(handle)) is { } client)
                callback(client);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
    }
}
