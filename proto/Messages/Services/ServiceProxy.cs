using System.Buffers;
using Quilmet.ZRpc;
using VeltEngine;
using Zproto;

namespace Zproxy;

/// <summary>How the proxies of all services notify, call and take results.</summary>
public abstract class ServiceProxy : ZProxy
{
    public override bool ReenterForbidden(uint methodId, out int recordIndex)
    {
        recordIndex = 0;
        return false;
    }

    public override bool Unmarshal(uint methodId, in ReadOnlySequence<byte> payload, out ReturnBody retBody)
    {
        retBody = default;
        try
        {
            if (ReturnsCode(methodId))
                return ZrpcExtensions.TryUnmarshalReturnBody(payload, out retBody);
            return RentReply(methodId) is { } reply && ZrpcExtensions.TryUnmarshalReturnBody(reply, payload, out retBody);
        }
        catch (Exception e)
        {
            // The endpoint ends the call with an error that it finds in the body.
            retBody = new(e);
            return true;
        }
    }

    protected abstract bool ReturnsCode(uint methodId);

    /// <summary>An empty reply for the method, or null when its reply is no message.</summary>
    protected abstract IBufferMessage? RentReply(uint methodId);

    protected void Notify(string method, uint methodId, IBufferMessage? request)
    {
        var error = GetRpc().ProxyNotify(this, methodId, request, addToFrame: true);
        if (error != ZRpcError.None)
            throw new ZRpcException((uint)error, $"notify {method} error, errId={(uint)error}");
    }

    protected async VeltTask<EErrorCode> CallForCode(string method, uint methodId, IBufferMessage? request, uint cancelToken, bool addToFrame)
    {
        var result = await Call(methodId, request, cancelToken, addToFrame);
        try
        {
            Check(method, result);
            return (EErrorCode)(int)result.GetBody();
        }
        finally
        {
            result.Recycle();
        }
    }

    /// <summary>The reply belongs to the caller; it is null when the server sent none of this type.</summary>
    protected async VeltTask<T?> CallForMessage<T>(string method, uint methodId, IBufferMessage? request, uint cancelToken, bool addToFrame)
        where T : class, IMessage<T>
    {
        var result = await Call(methodId, request, cancelToken, addToFrame);
        try
        {
            Check(method, result);
            return result.GetRetMsg(moveOut: true) as T;
        }
        finally
        {
            result.Recycle();
        }
    }

    VeltTask<IProxyReturn> Call(uint methodId, IBufferMessage? request, uint cancelToken, bool addToFrame) =>
        GetRpc().ProxyCall(this, methodId, request, addToFrame, isWaitBack: false, cancelToken);

    void Check(string method, IProxyReturn result)
    {
        if (result.GetErrorId() != 0)
            this.CheckRpcError(result.GetErrorId(), $"call {method} error, errId={{0}}", (uint)EErrorCode.NoEnterScene);
    }
}
