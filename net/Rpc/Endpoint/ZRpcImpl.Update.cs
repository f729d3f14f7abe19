using DAraz;
using DAraz.Pool;
using DAraz.Pool.Collections;
using Orvex;

namespace Quilmet.ZRpc;

public sealed partial class ZRpcImpl
{
    readonly Queue<FrameDownMsg> frameDownQueue_ = new();
    ZQueue<IStubCall> callQueue_ = ZQueue<IStubCall>.Rent(8);
    ZQueue<ProxyReturn> retQueue_ = ZQueue<ProxyReturn>.Rent(8);
    uint lastServerSequence_;

    /// <summary>The last downlink frame that was processed.</summary>
    public uint LastAckServerSequence => Volatile.Read(ref lastServerSequence_);

    public ZRpcUpdateResult Update()
    {
        if (stopped_)
            return ZRpcUpdateResult.Stopped;

        lock (retLock_)
            (retQueue_, retPendingQueue_) = (retPendingQueue_, retQueue_);
        while (retQueue_.Count > 0)
            ProcessReturn(retQueue_.Dequeue());

        lock (callLock_)
            (callQueue_, callPendingQueue_) = (callPendingQueue_, callQueue_);
        var connUuid = transfer_.CurrentUuid;
        while (callQueue_.Count > 0)
            ProcessCall(callQueue_.Dequeue(), connUuid);

        var result = ProcessFrameUpAcks();
        ProcessFrameDownPackets();
        if (Interlocked.Exchange(ref terminalMsg_, null) is { } terminal && terminal.ConnUuid == transfer_.CurrentUuid)
            RaiseTerminated(terminal.error);
        if (!unreadable_)
            return result;
        unreadable_ = false;
        return ZRpcUpdateResult.RewindSequenceError;
    }

    ZRpcUpdateResult ProcessFrameUpAcks()
    {
        var result = ZRpcUpdateResult.Success;
        while (ackFrameUpQueue_.TryDequeue(out var ack))
        {
            if (ack.ConnUuid < sessionStart_)
                continue;
            if (!ack.Resend)
            {
                AckClientSequence(ack.Sequence);
                continue;
            }
            ResendFrameUp(ack.Sequence);
            // The server wants frames that are gone.
            if (frameUpWindow_ is { Count: 0 } && ack.Sequence + 1 != 0)
                result = ZRpcUpdateResult.RewindSequenceError;
        }
        return result;
    }

    void RaiseTerminated(uint error) => Guard(() => OnTerminateCallback?.Invoke(error));

    void ProcessReturn(ProxyReturn ret)
    {
        if (proxyMgr_.GetProxyCall(ret.GetCallId()) is { } call)
            call.OnReturn(ret);
        else
            ret.Recycle();
    }

    /// <summary>Calls of a numbered frame are checked with their frame, others by the connection that they came over.</summary>
    void ProcessCall(IStubCall call, long? connUuidForCheck = null)
    {
        try
        {
            if (connUuidForCheck != null && connUuidForCheck != call.ConnUuid)
                ZDebug.LogError("call {0}::{1} from previous connection, will be ignored", call.GetUuid(), call.GetMethodId());
            else
                Dispatch(call);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
        if (call.IsAutoRecycle())
            call.Recycle();
    }

    void Dispatch(IStubCall call)
    {
        if (stubMgr_.GetStub(call.GetUuid()) is ZStub stub)
        {
            if (stub.ForCs(call.GetMethodId()))
                stub.OnCallStub(call);
            if (!stub.ForLua(call.GetMethodId()))
                return;
        }
        (stubMgr_.GetLuaStub(call.GetUuid()) as ZLuaStub)?.OnCallStub(call);
    }

    /// <summary>Processes the frames that follow on the last one, and tells the server how far that went.</summary>
    void ProcessFrameDownPackets()
    {
        lock (frameDownLock_)
            while (frameDownPendingQueue_.TryDequeue(out var frame))
                frameDownQueue_.Enqueue(frame);
        if (!frameDownPacketEnabled_)
            return;

        uint ack = 0;
        var rewind = false;
        while (frameDownQueue_.TryDequeue(out var frame))
        {
            if (frame.ConnUuid < sessionStart_ || frame.ServerSequence <= lastServerSequence_)
                continue;
            if (frame.ServerSequence - lastServerSequence_ > 1)
            {
                rewind = true;
                continue;
            }
            Volatile.Write(ref lastServerSequence_, ack = frame.ServerSequence);
            rewind = false;
            ProcessFrameDown(frame);
        }
        if (ack != 0 && OpenTransport() is { } transport)
        {
            var message = ZObjectPool<AckFrameDownMsg>.Shared.Rent();
            message.AckServerSequence = ack;
            transport.SendMsg(message);
        }
        if (rewind)
            RequestRewindFrameDownInternal();
    }

    /// <summary>Notifications first: a caller goes on with the new state in place.</summary>
    void ProcessFrameDown(FrameDownMsg frame)
    {
        frame.AcquireRef();
        while (frame.StubCalls is { Count: > 0 } calls)
        {
            var call = calls.Dequeue();
            (call as StubCall)?.AttachFrameDown(frame);
            ProcessCall(call);
        }
        while (frame.ProxyReturns is { Count: > 0 } returns)
        {
            var ret = returns.Dequeue();
            ret.AttachFrameDown(frame);
            ProcessReturn(ret);
        }
        frame.ReleaseRef();
    }
}
