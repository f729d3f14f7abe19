using DAraz.Pool.Collections;

namespace Quilmet.ZRpc;

/// <summary>
/// The endpoint of a channel. The network thread decodes what arrives into queues; once per frame <see cref="Update"/> hands
/// it on. Calls leave at once or, where the endpoint packs them, together in the frame's <see cref="FrameUpdate"/>.
/// </summary>
public sealed partial class ZRpcImpl : IRpc, IRpcQueue
{
    readonly ITransfer transfer_;
    readonly StubManager stubMgr_ = new();
    readonly ProxyManager proxyMgr_ = new();
    bool stopped_ = true;
    uint timeout_ = 5000;

    // Grows with every clearing, which cancels the calls of before.
    int localSession_;

    public ZRpcImpl() => transfer_ = new ZRpcTransfer(this);

    public event ZRpcErrorCallback? OnRpcError;

    /// <summary>Raised on the network thread.</summary>
    public event Action? OnEchoReceived;

    public event Action<uint>? OnTerminateCallback;

    public bool IsStopped => stopped_;

    public bool UseFrameUp { get; set; }

    public object? UserData { get; set; }

    public ITransfer GetTransfer() => transfer_;

    public void SetTimeOut(uint timeout) => timeout_ = timeout;

    public void AddStub(IStubFactory factory)
    {
        if (factory.Create() is not { } stub)
            return;
        ((ZStub)stub).InitStub(this);
        stubMgr_.AddStub(stub);
    }

    public void AddProxy(IProxyFactory factory)
    {
        if (factory.Create() is not { } pxy)
            return;
        ((ZProxy)pxy).InitProxy(this);
        proxyMgr_.AddProxy(pxy);
    }

    public void AddLuaProxy(IProxy pxy)
    {
        proxyMgr_.AddLuaProxy(pxy);
        ((ZProxy)pxy).InitProxy(this);
    }

    public void AddLuaStub(IStub stub) => stubMgr_.AddLuaStub(stub);

    public IProxy? GetProxy(ulong uuid) => proxyMgr_.GetProxy(uuid);

    public IProxy? GetLuaProxy(ulong uuid) => proxyMgr_.GetLuaProxy(uuid);

    public void Start() => stopped_ = false;

    public void Stop()
    {
        if (stopped_)
            return;
        stopped_ = true;
        Clear();
    }

    /// <summary>
    /// Leaves sequences, kept frames and packed calls alone: a fast reconnect lives on them.
    /// <see cref="FrameClear"/> drops those.
    /// </summary>
    public void Clear()
    {
        ResetEcho();
        localSession_++;
        lock (callLock_)
        {
            RecycleAll(callPendingQueue_);
            RecycleAll(callQueue_);
        }
        lock (retLock_)
        {
            RecycleAll(retPendingQueue_);
            RecycleAll(retQueue_);
        }
        lock (frameDownLock_)
        {
            frameDownPendingQueue_.Clear();
            frameDownQueue_.Clear();
        }
        proxyMgr_.ClearProxyStub();
    }

    static void RecycleAll<T>(ZQueue<T> queue) where T : DAraz.Pool.IObjPooled
    {
        while (queue.Count > 0)
            queue.Dequeue().Recycle();
    }
}
