/*
 * Carries a notification to its handlers in a pooled object, with the raw payload and the decoded
 * message, if there is one. Rent moves the payload out of the NotifyMsg, AttachFrameDown keeps the
 * frame under it alive, and OnRecycle releases them together.
 */
using DAraz.Pool;
using Zproto;

namespace Quilmet.ZRpc;

/// <summary>A received notification on its way to its handlers.</summary>
public sealed class StubCall : IStubCall
{
    ulong uuid_;
    uint methodId_;
    bool autoRecycle_ = true;
    ZRpcDataSequence data_;
    IBufferMessage? callMsg_;
    FrameDownMsg? frameDownMsg_;

    public long ConnUuid { get; private set; }

    /// <summary>Takes the message's payload over.</summary>
    public static StubCall Rent(NotifyMsg msg, IBufferMessage? callMsg, bool autoRecycle)
    {
        var call = ZObjectPool<StubCall>.Shared.Rent();
        (call.uuid_, call.methodId_, call.ConnUuid) = (msg.serviceUuid, msg.methodId, msg.ConnUuid);
        (call.callMsg_, call.autoRecycle_) = (callMsg, autoRecycle);
        call.data_.Take(msg.pbData);
        // The payload has one holder at a time, so that a pooled array is not given back twice.
        msg.pbData = default;
        return call;
    }

    /// <inheritdoc cref="ProxyReturn.AttachFrameDown"/>
    public void AttachFrameDown(FrameDownMsg frameDownMsg)
    {
        frameDownMsg_ = frameDownMsg;
        frameDownMsg.AcquireRef();
    }

    public ulong GetUuid() => uuid_;

    public uint GetMethodId() => methodId_;

    public bool IsAutoRecycle() => autoRecycle_;

    /// <summary>
    /// Overrides a false given to Rent, after which the handler no longer gives the call back.
    /// </summary>
    public void MarkAutoRecycle() => autoRecycle_ = true;

    /// <summary>
    /// To be read before the call is recycled; a payload in several segments is copied anew each
    /// time.
    /// </summary>
    public ReadOnlySpan<byte> GetCallData() => data_.GetDataSpan();

    public IBufferMessage? GetCallMsg() => callMsg_;

    public void OnRent() { }

    public void OnRecycle()
    {
        (uuid_, methodId_, autoRecycle_) = (0, 0, true);
        // The message goes with the call, so a handler that needs it longer has to keep the call
        // itself.
        callMsg_?.Recycle();
        callMsg_ = null;
        data_.Recycle();
        frameDownMsg_?.ReleaseRef();
        frameDownMsg_ = null;
    }

    public void Recycle() => ZObjectPool<StubCall>.Shared.Recycle(this);
}
