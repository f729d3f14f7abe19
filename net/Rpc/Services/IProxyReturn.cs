using DAraz.Pool;

namespace Quilmet.ZRpc;

/// <summary>The result of a call. Whoever awaited it gives it back.</summary>
public interface IProxyReturn : IObjPooled
{
    uint GetStubId();

    uint GetCallId();

    /// <summary>0, one of <see cref="ZRpcError"/>, or an error code of the server.</summary>
    uint GetErrorId();

    ReadOnlySpan<byte> GetRetData();

    /// <summary>The value inside of this result, to be read or taken out.</summary>
    ref ReturnBody GetBody();
}
