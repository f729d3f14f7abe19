namespace Quilmet.ZRpc;

/// <summary>A call or notification that failed; the id is a <see cref="ZRpcError"/> or an error code of the server.</summary>
public class ZRpcException(uint errorId, string msg) : Exception(msg)
{
    public uint ErrorId => errorId;
}
