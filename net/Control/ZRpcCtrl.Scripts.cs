/*
 * Offers the RPC controller to scripts through methods that mostly take plain numbers for enums
 * and forward to the one Instance. Scripts first install the two functions for the failure panel
 * and the connecting flag, and register their proxies and stubs. Calls and notifications then go
 * through the proxy's own RPC object, with their payload copied beforehand. LuaConnect resolves
 * the host and opens a channel in the background.
 */
using DAraz.Pool;
using Utility;
using VeltEngine;

namespace Quilmet.ZRpc;

// What scripts see.
public sealed partial class ZRpcCtrl
{
    /// <summary>
    /// Null until scripts set it; a failed reconnect then opens no panel.
    /// </summary>
    Action<object?>? openConnectFailedPanelFunc;
    Action<int, bool>? setConnectionFlagFunc;

    public static void SetOpenConnectFailedPanelFunc(Action<object?>? func) => Instance.openConnectFailedPanelFunc = func;

    public static void SetSetConnectionFlagFunc(Action<int, bool>? func) => Instance.setConnectionFlagFunc = func;

    /// <summary>Tells the scripts that a channel begins or ends to connect.</summary>
    public void SetConnectionFlag(ChannelType channelType, bool isConnecting) => setConnectionFlagFunc?.Invoke((int)channelType, isConnecting);

    /// <summary>Without an action the panel offers no new try.</summary>
    public void OpenReconnectFailPanel(Action? onConfirm) =>
        openConnectFailedPanelFunc?.Invoke(onConfirm == null ? null : new ToLuaAction(onConfirm));

    /// <summary>The two buffer sizes are not needed.</summary>
    public static void LuaConnect(
        int channelType, string host, int port, int recvBufferSize, int sendBufferSize, int timeoutMilliSecond, Action? onDisconnect,
        Action<bool>? connectCb, Action<Exception>? onException)
    {
        // Returns to the script before the connection is made. An exception, such as that for an
        // unknown channel number, goes to onException, and connectCb is then not reached unless it
        // threw itself.
        Connect().Forget(onException);

        async VeltTask Connect()
        {
            var ip = await DnsCacheHelper.TryResolveAndCacheDnsAsync(host);
            // When the lookup yields no address, the host is tried as it was given.
            var connected = await ConnectAsync((ChannelType)channelType, string.IsNullOrEmpty(ip) ? host : ip, port, timeoutMilliSecond, onDisconnect);
            connectCb?.Invoke(connected);
        }
    }

    public static void Disconnect(int channelType, bool ignoreOnDisconnect) => Instance.Disconnect((ChannelType)channelType, ignoreOnDisconnect);

    /// <summary>-1 for an unknown service.</summary>
    public static int GetChannelTypeByProxyId(ulong proxyUuid) =>
        Instance.uuid2ChannelType_.TryGetValue(proxyUuid, out var channel) ? (int)channel : -1;

    /// <summary>
    /// Null for an unregistered id, and also for a proxy that is not a ZLuaProxy.
    /// </summary>
    public static ZLuaProxy? GetLuaProxy(ulong uuid) => Instance.GetRpcByProxyId(uuid)?.GetLuaProxy(uuid) as ZLuaProxy;

    public static void AddLuaProxy(ZLuaProxy pxy)
    {
        // The name decides the channel: "Mail" and "MailNtf" both give Gateway, a name that is not
        // listed gives World. The id is recorded because GetLuaProxy and GetChannelTypeByProxyId
        // search by it.
        var channel = Instance.uuid2ChannelType_[pxy.Uuid()] = GetChannelType(pxy.Name());
        Instance.RpcOf(channel).AddLuaProxy(pxy);
    }

    public static void AddLuaStub(ZLuaStub stub)
    {
        // Stubs are registered with both channels, unlike proxies, which belong to one.
        Instance.worldRpc_.AddLuaStub(stub);
        Instance.gateWayRpc_.AddLuaStub(stub);
    }

    public static void LuaProxyCall(
        ZLuaProxy pxy, uint methodId, ReadOnlySpan<byte> data, bool addToFrameUp, bool isWaitBack, uint cancelToken,
        Action<IProxyReturn> callback, Action<Exception>? onException) =>
        pxy.GetRpc().ProxyCallSync(pxy, methodId, Copy(data), (uint)data.Length, addToFrameUp, isWaitBack, cancelToken, callback, onException);

    public static ZRpcError LuaProxyNotify(ZLuaProxy pxy, uint methodId, ReadOnlySpan<byte> data, bool addToFrameUp) =>
        pxy.GetRpc().ProxyNotify(pxy, methodId, Copy(data), (uint)data.Length, addToFrameUp);

    /// <summary>
    /// A number that is no defined type is ignored, as is the current one.
    /// </summary>
    public static void SetWorldConnectionType(int connectionType) => Instance.SetWorldConnectionType((ConnectionType)connectionType);

    public static int GetWorldConnectionType() => (int)Instance.WorldConnectionType;

    /// <summary>Of calls, in milliseconds.</summary>
    public static void SetTimeOut(uint timeOut)
    {
        Instance.gateWayRpc_.SetTimeOut(timeOut);
        Instance.worldRpc_.SetTimeOut(timeOut);
    }

    /// <summary>
    /// The script's span cannot be held beyond the call, so the bytes move to a rented array.
    /// Callers pass data.Length beside it, so the payload's end does not depend on the array's
    /// size. Empty data becomes null and rents nothing.
    /// </summary>
    static byte[]? Copy(ReadOnlySpan<byte> data)
    {
        if (data.IsEmpty)
            return null;
        var copy = ZArrayPool<byte>.Shared.Rent(data.Length);
        data.CopyTo(copy);
        return copy;
    }
}
