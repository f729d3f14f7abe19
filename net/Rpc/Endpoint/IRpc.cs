using Orvex;
using Quilmet.ZNet;
using VeltEngine;
using Zproto;

namespace Quilmet.ZRpc;

/// <summary>One end of a channel to a server.</summary>
public interface IRpc
{
    bool IsStopped { get; }

    ITransfer GetTransfer();

    IProxy? GetProxy(ulong uuid);

    IProxy? GetLuaProxy(ulong uuid);

    void AddLuaProxy(IProxy pxy);

    void AddLuaStub(IStub stub);

    void Start();

    void Stop();

    /// <summary>Once per frame: hands everything that was received to its receivers.</summary>
    ZRpcUpdateResult Update();

    /// <summary>Drops what was received, and cancels all calls.</summary>
    void Clear();

    /// <summary>Takes a received message over, on the network thread.</summary>
    void OnMessage(Message msg);

    /// <summary>From any thread.</summary>
    ZRpcError SendEcho();

    void ResetEcho();

    EchoState EchoState { get; }

    /// <summary>Sends bytes that have no reply. The array comes from the shared pool; the endpoint owns it from now on.</summary>
    ZRpcError ProxyNotify(IProxy pxy, uint methodId, byte[]? data, uint dataSize, bool addToFrame);

    /// <summary>Sends a message that has no reply. The endpoint owns it from now on.</summary>
    ZRpcError ProxyNotify(IProxy pxy, uint methodId, IBufferMessage? pbMsg, bool addToFrame);

    /// <summary>Calls a remote method with bytes. The array comes from the shared pool; the endpoint owns it from now on.</summary>
    VeltTask<IProxyReturn> ProxyCall(IProxy pxy, uint methodId, byte[]? data, uint dataSize, bool addToFrame, bool isWaitBack, uint cancelToken);

    /// <summary>Calls a remote method. The endpoint owns the message from now on, the caller owns the result.</summary>
    VeltTask<IProxyReturn> ProxyCall(IProxy pxy, uint methodId, IBufferMessage? msg, bool addToFrame, bool isWaitBack, uint cancelToken);

    /// <summary>Whether calls may leave together, in a numbered frame that survives a reconnect.</summary>
    bool UseFrameUp { get; }

    /// <summary>Free for the owner of the endpoint.</summary>
    object? UserData { get; set; }
}
