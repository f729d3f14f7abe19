/*
 * Sends notifications and remote calls, and awaits the returns of the calls. ProxyCallInternal
 * registers a call with the proxy manager, sends it, and then looks once per frame for its return
 * or for a reason to end it. Failures become a ProxyReturn with an error, so callers read the
 * outcome from the result. The manager's call table and counts and the proxy's re-entry marks are
 * shared between calls, so a call that set them has to undo them at its end.
 */
using DAraz;
using DAraz.Pool;
using VeltEngine;
using Zproto;

namespace Quilmet.ZRpc;

public sealed partial class ZRpcImpl
{
    /// <summary>
    /// Milliseconds since startup, cut to whole ones: 1.2345 s gives 1234.
    /// </summary>
    static ulong Now => (ulong)(Time.RealtimeSinceStartupDouble * 1000);

    public ZRpcError ProxyNotify(IProxy pxy, uint methodId, IBufferMessage? pbMsg, bool addToFrame)
    {
        if (!stopped_)
            return SendMsg(pxy.Uuid(), pxy.GetAttachStubId(), 0, methodId, pbMsg, addToFrame && UseFrameUp);
        // The endpoint owns the message even when it refuses to send it, so it is recycled here.
        pbMsg?.Recycle();
        return ZRpcError.RpcClosed;
    }

    public ZRpcError ProxyNotify(IProxy pxy, uint methodId, byte[]? data, uint dataSize, bool addToFrame) => stopped_
        ? ZRpcError.RpcClosed
        : SendBytes(pxy.Uuid(), pxy.GetAttachStubId(), 0, methodId, data, dataSize, addToFrame && UseFrameUp);

    public VeltTask<IProxyReturn> ProxyCall(IProxy pxy, uint methodId, IBufferMessage? msg, bool addToFrame, bool isWaitBack, uint cancelToken) =>
        ProxyCallInternal(pxy, methodId, msg, 0, addToFrame, isWaitBack, cancelToken);

    public VeltTask<IProxyReturn> ProxyCall(IProxy pxy, uint methodId, byte[]? data, uint dataSize, bool addToFrame, bool isWaitBack, uint cancelToken) =>
        ProxyCallInternal(pxy, methodId, data, dataSize, addToFrame, isWaitBack, cancelToken);

    /// <summary>
    /// Ends with a result in every case but an invalid token. Packed calls have no time-out: their frame is sent until the
    /// server has it.
    /// </summary>
    async VeltTask<IProxyReturn> ProxyCallInternal(
        IProxy pxy, uint methodId, object? data, uint dataSize, bool addToFrame, bool isWaitBack, uint cancelToken)
    {
        if (ZCancelSource.IsCanceled(cancelToken))
            throw new ArgumentException($"[ZRpc] invalid cancelToken on ProxyCall, cancelToken={cancelToken}");
        if (stopped_)
            return Refuse(ZRpcError.RpcClosed, pxy, methodId, data, cancelToken);
        var zproxy = (ZProxy)pxy;
        // The mark at this index says that a call of the method is under way. It is set before
        // sending and cleared at the end; a second call in between is refused.
        var reenterForbidden = zproxy.ReenterForbidden(methodId, out var record);
        if (reenterForbidden && zproxy.GetEnterRecord(record))
        {
            ZDebug.LogError("[ZRpc] reenter record index: {0} is true", record);
            return Refuse(ZRpcError.ReenterForbidden, pxy, methodId, data, cancelToken);
        }

        var method = new RpcCountInfo(pxy.Uuid(), methodId);
        // Calls with isWaitBack to the same method of the same proxy go one after the other. Of
        // several that wait, the first to resume raises the count before it awaits again, so the
        // others go on waiting.
        if (isWaitBack && proxyMgr_.GetRpcCount(method) > 0)
        {
            // The endpoint can stop, change its session or see the token canceled during the wait,
            // so all three are checked again afterwards.
            var session = localSession_;
            do
                await VeltTask.NextFrame(FramePhase.LastUpdate);
            while (proxyMgr_.GetRpcCount(method) > 0);
            if (stopped_)
                return Refuse(ZRpcError.RpcClosed, pxy, methodId, data, cancelToken);
            if (session != localSession_ || ZCancelSource.IsCanceled(cancelToken))
                return Refuse(ZRpcError.ProxyCallCanceled, pxy, methodId, data, cancelToken);
        }

        var call = global::Quilmet.ZRpc.ProxyCall.Rent(localSession_, method, proxyMgr_.CreateCallId());
        // Registered before it is sent, because OnReturn on the network thread drops a return
        // whose call id it cannot find.
        proxyMgr_.AddProxyCall(call);
        if (isWaitBack)
            proxyMgr_.IncreaseRpcCount(method);
        try
        {
            if (reenterForbidden)
                zproxy.SetEnterRecord(record, true);
            var framePack = addToFrame && UseFrameUp;
            var error = data is IBufferMessage message
                ? SendMsg(method.Uuid, pxy.GetAttachStubId(), call.GetCallId(), methodId, message, framePack)
                : SendBytes(method.Uuid, pxy.GetAttachStubId(), call.GetCallId(), methodId, data as byte[], dataSize, framePack);
            if (error != ZRpcError.None)
            {
                Release(data);
                call.OnReturn(ProxyReturn.Rent(pxy.GetAttachStubId(), call.GetCallId(), error));
            }
            else
            {
                // The first look comes a frame after sending. Reasons to fail are checked before
                // the return is taken.
                for (var startTime = Now; ;)
                {
                    await VeltTask.NextFrame(FramePhase.LastUpdate);
                    if (Failure(call, framePack, startTime, cancelToken) is var failure and not ZRpcError.None)
                    {
                        End(call, pxy, failure);
                        break;
                    }
                    if (call.GetProxyRet() is not { } ret)
                        continue;
                    // The return names the stub that the proxy attaches to, and its later calls
                    // are sent with that id.
                    if (pxy.IsAttachStub())
                        pxy.SetAttachStubId(ret.GetStubId());
                    break;
                }
            }
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
            // An exception becomes a result as well, so the clean-up below still runs.
            End(call, pxy, ZRpcError.UnknownError);
        }

        // Success, failure and exception all pass here. Without these steps the method would stay
        // marked as entered, and later calls with isWaitBack would wait for a count that does not
        // fall.
        if (reenterForbidden)
            zproxy.SetEnterRecord(record, false);
        ZCancelSource.ReleaseToken(cancelToken);
        var result = call.GetProxyRet()!;
        proxyMgr_.DeleteProxyCall(call.GetCallId());
        if (isWaitBack)
            proxyMgr_.DecreaseRpcCount(method);
        return result;
    }

    /// <summary>Why a call ends without its return. One that is here counts, however late it is looked at.</summary>
    ZRpcError Failure(ProxyCall call, bool framePack, ulong startTime, uint cancelToken)
    {
        if (stopped_)
            return ZRpcError.RpcClosed;
        // Packed calls skip these two checks, so a lost transport does not end them. For the
        // others, a return that has arrived outweighs both a closed transport and a time-out.
        if (!framePack && call.GetProxyRet() == null)
        {
            if (OpenTransport() == null)
                return ZRpcError.TransportClosed;
            // The limit itself still passes: with a timeout_ of 5000 and a start at 1000, the call
            // goes on at 6000 and ends at 6001.
            if (Now - startTime > timeout_)
                return ZRpcError.Timeout;
        }
        return call.LocalSession != localSession_ || ZCancelSource.IsCanceled(cancelToken) ? ZRpcError.ProxyCallCanceled : ZRpcError.None;
    }

    void End(ProxyCall call, IProxy pxy, ZRpcError error)
    {
        // When the endpoint or the transport is closed the return carries call id 0, as in Refuse;
        // other failures keep the call's own id.
        var callId = error is ZRpcError.RpcClosed or ZRpcError.TransportClosed ? 0 : call.GetCallId();
        call.OnReturn(ProxyReturn.Rent(pxy.GetAttachStubId(), callId, error));
        RaiseError(error, pxy, call.GetMethodId());
    }

    /// <summary>Ends a call that was never made.</summary>
    ProxyReturn Refuse(ZRpcError error, IProxy pxy, uint methodId, object? data, uint cancelToken)
    {
        Release(data);
        ZCancelSource.ReleaseToken(cancelToken);
        RaiseError(error, pxy, methodId);
        return ProxyReturn.Rent(pxy.GetAttachStubId(), 0, error);
    }

    /// <summary>
    /// A listener that throws is only logged, so the call it hears about still ends in order.
    /// </summary>
    void RaiseError(ZRpcError error, IProxy pxy, uint methodId) => Guard(() => OnRpcError?.Invoke(error, pxy.Uuid(), methodId));

    /// <summary>
    /// Data is either a message or an array from the shared pool, and each goes back to where it
    /// came from.
    /// </summary>
    static void Release(object? data)
    {
        if (data is IBufferMessage message)
            message.Recycle();
        else
            ZArrayPool<byte>.Shared.Recycle(data as byte[]);
    }
}
