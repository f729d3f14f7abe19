using DAraz.Pool;
using Zproto;

namespace Quilmet.ZRpc;

/// <summary>A received notification.</summary>
public interface IStubCall : IObjPooled
{
    ulong GetUuid();

    uint GetMethodId();

    /// <summary>False while the handler may keep the call; then the handler gives it back.</summary>
    bool IsAutoRecycle();

    void MarkAutoRecycle();

    /// <summary>The connection that delivered the call.</summary>
    long ConnUuid { get; }

    ReadOnlySpan<byte> GetCallData();

    IBufferMessage? GetCallMsg();
}
