using DAraz.Pool;

namespace Quilmet.ZRpc;

/// <summary>A call that waits for its return.</summary>
public sealed class ProxyCall : IObjPooled
{
    RpcCountInfo method_;
    uint callId_;
    ProxyReturn? pxyRet_;

    /// <summary>The endpoint's session in which the call was made.</summary>
    public int LocalSession { get; private set; }

    public static ProxyCall Rent(int localSession, RpcCountInfo method, uint callId)
    {
        var call = ZObjectPool<ProxyCall>.Shared.Rent();
        (call.LocalSession, call.method_, call.callId_) = (localSession, method, callId);
        return call;
    }

    public RpcCountInfo Method => method_;

    public ulong GetUuid() => method_.Uuid;

    public uint GetMethodId() => method_.MethodId;

    public uint GetCallId() => callId_;

    /// <summary>Null while the call waits.</summary>
    public ProxyReturn? GetProxyRet() => pxyRet_;

    public void OnReturn(ProxyReturn pxyRet) => pxyRet_ = pxyRet;

    public void OnRent() { }

    /// <summary>The return belongs to the caller by now.</summary>
    public void OnRecycle() => (LocalSession, method_, callId_, pxyRet_) = (0, default, 0, null);

    public void Recycle() => ZObjectPool<ProxyCall>.Shared.Recycle(this);
}
