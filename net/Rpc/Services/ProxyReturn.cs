/*
 * Carries a call's outcome to its awaiter in a pooled object: ids, error, raw payload and decoded
 * body. One Rent takes over a received message's payload, the other makes a result without one.
 * AttachFrameDown takes a reference on the frame under the payload, and OnRecycle gives back
 * whatever is still held.
 */
using DAraz.Pool;
using Zproto;

namespace Quilmet.ZRpc;

/// <summary>The result of a call, from the server or from the endpoint itself.</summary>
public sealed class ProxyReturn : IProxyReturn
{
    uint stubId_;
    uint callId_;
    uint errorId_;
    FrameDownMsg? frameDown_;
    ZRpcDataSequence data_;
    ReturnBody retMsg_;

    /// <summary>Takes the message's payload over.</summary>
    public static ProxyReturn Rent(ReturnMsg msg, in ReturnBody body)
    {
        // The enum cast keeps the number even without a named member, so GetErrorId returns a
        // server's own code unchanged.
        var ret = Rent(msg.stubId, msg.callId, (ZRpcError)msg.errorId, body);
        ret.data_.Take(msg.pbData);
        msg.pbData = default;
        return ret;
    }

    public static ProxyReturn Rent(uint stubId, uint callId, ZRpcError error, in ReturnBody body = default)
    {
        var ret = ZObjectPool<ProxyReturn>.Shared.Rent();
        (ret.stubId_, ret.callId_, ret.errorId_, ret.retMsg_) = (stubId, callId, (uint)error, body);
        return ret;
    }

    /// <summary>The payload lies in the frame, which has to live as long as this.</summary>
    public void AttachFrameDown(FrameDownMsg frameDown)
    {
        frameDown_ = frameDown;
        frameDown.AcquireRef();
    }

    public uint GetStubId() => stubId_;

    public uint GetCallId() => callId_;

    public uint GetErrorId() => errorId_;

    public ReadOnlySpan<byte> GetRetData() => data_.GetDataSpan();

    /// <summary>
    /// By reference, so that GetRetMsg can null ObjectValue and thereby keep the message out of
    /// OnRecycle.
    /// </summary>
    public ref ReturnBody GetBody() => ref retMsg_;

    public void OnRent() { }

    public void OnRecycle()
    {
        (stubId_, callId_, errorId_) = (0, 0, 0);
        (retMsg_.ObjectValue as IBufferMessage)?.Recycle();
        retMsg_.ObjectValue = null;
        // Let go before the frame reference, since the payload may lie in that frame.
        data_.Recycle();
        frameDown_?.ReleaseRef();
        frameDown_ = null;
    }

    public void Recycle() => ZObjectPool<ProxyReturn>.Shared.Recycle(this);
}
