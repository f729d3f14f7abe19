using System.Buffers;
using Zproto;

namespace Quilmet.ZRpc;

public abstract class ZStub : IStub
{
    IRpc? rpc_;

    public void InitStub(IRpc rpc)
    {
        rpc_ = rpc;
        OnCreateStub();
    }

    public IRpc GetRpc() => rpc_!;

    public uint GetStubId() => 1;

    public abstract ulong Uuid();

    public abstract string Name();

    /// <summary>Decodes a notification on the network thread. False when the stub has no message for the method.</summary>
    public abstract bool Unmarshal(uint methodId, in ReadOnlySequence<byte> payload, out IBufferMessage? pbMsg);

    public abstract void OnCreateStub();

    /// <summary>Whether the stub decodes and handles the method itself.</summary>
    public abstract bool ForCs(uint methodId);

    /// <summary>Whether scripts get the method, after the stub where both do.</summary>
    public abstract bool ForLua(uint methodId);

    public abstract void OnCallStub(IStubCall call);

    /// <summary>False for methods whose handler may keep the call.</summary>
    public virtual bool IsAutoRecycle(uint methodId) => true;
}
