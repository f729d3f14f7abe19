using DAraz;
using DAraz.Pool.Collections;

namespace Quilmet.ZRpc;

/// <summary>
/// The proxies of an endpoint and its calls under way. The network thread looks both up; the proxies are all there before
/// the first connection.
/// </summary>
public sealed class ProxyManager
{
    readonly Lock callLock_ = new();
    readonly ZDictionary<ulong, IProxy> proxyDict_ = ZDictionary<ulong, IProxy>.Rent(8);
    readonly ZDictionary<ulong, IProxy> luaProxyDict_ = ZDictionary<ulong, IProxy>.Rent(8);
    readonly ZDictionary<uint, ProxyCall> callDict_ = ZDictionary<uint, ProxyCall>.Rent(8, recyclePooledObj: true);
    readonly ZDictionary<RpcCountInfo, int> rpcCountInfoDict_ = ZDictionary<RpcCountInfo, int>.Rent(256);
    uint callSerialId_;

    /// <summary>0 marks notifications.</summary>
    public uint CreateCallId() => ++callSerialId_ == 0 ? ++callSerialId_ : callSerialId_;

    public void AddProxy(IProxy pxy) => proxyDict_.Add(pxy.Uuid(), pxy);

    public void AddLuaProxy(IProxy pxy) => luaProxyDict_.Add(pxy.Uuid(), pxy);

    public IProxy? GetProxy(ulong uuid) => proxyDict_.TryGetValue(uuid, out var pxy) ? pxy : null;

    public IProxy? GetLuaProxy(ulong uuid) => luaProxyDict_.TryGetValue(uuid, out var pxy) ? pxy : null;

    /// <summary>An earlier call of the same id keeps its place.</summary>
    public void AddProxyCall(ProxyCall pxyCall)
    {
        lock (callLock_)
            callDict_.TryAdd(pxyCall.GetCallId(), pxyCall);
    }

    public ProxyCall? GetProxyCall(uint callId)
    {
        lock (callLock_)
            return callDict_.TryGetValue(callId, out var call) ? call : null;
    }

    /// <summary>The method of a waiting call, for the network thread: the call itself may end at any moment.</summary>
    public bool TryGetMethod(uint callId, out RpcCountInfo method)
    {
        lock (callLock_)
        {
            var found = callDict_.TryGetValue(callId, out var call);
            method = found ? call!.Method : default;
            return found;
        }
    }

    /// <summary>The call goes back to its pool.</summary>
    public void DeleteProxyCall(uint callId)
    {
        lock (callLock_)
            callDict_.Remove(callId);
    }

    public void ClearProxyStub()
    {
        foreach (var (_, pxy) in proxyDict_)
            pxy.ClearStub();
        foreach (var (_, pxy) in luaProxyDict_)
            pxy.ClearStub();
    }

    public void IncreaseRpcCount(RpcCountInfo info) => rpcCountInfoDict_[info] = GetRpcCount(info) + 1;

    public void DecreaseRpcCount(RpcCountInfo info)
    {
        if (rpcCountInfoDict_.TryGetValue(info, out var count))
            rpcCountInfoDict_[info] = count - 1;
        else
            ZDebug.LogError("DecreaseRpcCount Error, Uuid:{0}, MethodId:{1}", info.Uuid, info.MethodId);
    }

    public int GetRpcCount(RpcCountInfo info) => rpcCountInfoDict_.TryGetValue(info, out var count) ? count : 0;
}
