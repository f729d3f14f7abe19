/*
 * Takes decoded messages on the network thread and sorts them into queues and fields for later
 * handling. Notifications and returns are matched to their stub or call and unmarshalled here,
 * then given to the IRpcQueue that was passed along. That is this endpoint for messages that come
 * alone, and the frame itself for those inside a downlink frame. Frames, acknowledgements and the
 * terminal message are kept apart from them.
 */
using System.Buffers;
using System.Collections.Concurrent;
using DAraz;
using DAraz.Pool.Collections;
using Quilmet.ZNet;

namespace Quilmet.ZRpc;

// Runs on the network thread.
public sealed partial class ZRpcImpl
{
    /// <summary>Most bytes that the notifications and returns of one downlink frame may hold, compressed ones included.</summary>
    const int MostFrameContent = 1 << 26;

    /// <summary>
    /// Each pending queue has its own lock, so adding a return does not wait for work on the stub
    /// calls or frames.
    /// </summary>
    readonly Lock callLock_ = new();
    readonly Lock retLock_ = new();
    readonly Lock frameDownLock_ = new();
    /// <summary>
    /// Acknowledgements and rewinds share one queue, which keeps the order in which they came.
    /// Resend is true for a rewind.
    /// </summary>
    readonly ConcurrentQueue<(uint Sequence, bool Resend, long ConnUuid)> ackFrameUpQueue_ = new();
    ZQueue<IStubCall> callPendingQueue_ = ZQueue<IStubCall>.Rent(8);
    ZQueue<ProxyReturn> retPendingQueue_ = ZQueue<ProxyReturn>.Rent(8);
    readonly Queue<FrameDownMsg> frameDownPendingQueue_ = new();
    TerminalMsg? terminalMsg_;
    volatile bool unreadable_;

    public void OnMessage(Message msg) => OnMessage(msg, this);

    public void OnMessage(Message msg, IRpcQueue rpcQueue)
    {
        try
        {
            switch (msg)
            {
                case NotifyMsg notify:
                    OnNotify(notify, rpcQueue);
                    break;
                case ReturnMsg ret:
                    OnReturn(ret, rpcQueue);
                    break;
                case EchoMsg:
                    echoState_ = EchoState.EchoReceived;
                    Guard(OnEchoReceived);
                    break;
                case FrameDownMsg frame:
                    OnFrameDown(frame);
                    break;
                case AckFrameUpMsg ack:
                    ackFrameUpQueue_.Enqueue((ack.AckClientSequence, false, ack.ConnUuid));
                    break;
                case RewindFrameMsg rewind:
                    ackFrameUpQueue_.Enqueue((rewind.FromSequence, true, rewind.ConnUuid));
                    break;
                case TerminalMsg terminal:
                    // A later terminal message replaces an earlier one.
                    Interlocked.Exchange(ref terminalMsg_, terminal);
                    break;
            }
        }
        finally
        {
            // Runs after early returns and exceptions too, so OnNotify and OnReturn can leave at
            // any point without giving the message back themselves.
            msg.Recycle();
        }
    }

    public void AddStubCall(IStubCall call)
    {
        lock (callLock_)
            callPendingQueue_.Enqueue(call);
    }

    public void AddProxyReturn(ProxyReturn ret)
    {
        lock (retLock_)
            retPendingQueue_.Enqueue(ret);
    }

    /// <summary>
    /// The server sent something that no decoder takes. It would send it again after a fast reconnect,
    /// so the session has to end.
    /// </summary>
    internal void OnUnreadable() => unreadable_ = true;

    void OnNotify(NotifyMsg msg, IRpcQueue rpcQueue)
    {
        var stub = stubMgr_.GetStub(msg.serviceUuid) as ZStub;
        // A notification needs a stub under its service uuid, either a ZStub or a ZLuaStub.
        // Without one it is dropped silently.
        if (stub == null && stubMgr_.GetLuaStub(msg.serviceUuid) is not ZLuaStub)
            return;
        Zproto.IBufferMessage? callMsg = null;
        if (stub?.ForCs(msg.methodId) == true)
        {
            try
            {
                // Success without a message drops the notification. When Unmarshal returns false
                // it is still queued, with a null callMsg, and an error is logged only if there
                // were bytes to read.
                if (stub.Unmarshal(msg.methodId, msg.pbData, out callMsg))
                {
                    if (callMsg == null)
                    {
                        ZDebug.LogError("[ZRpc] unmarshal error1 stubName: {0} methodId: {1}", stub.Name(), msg.methodId);
                        return;
                    }
                }
                else if (!msg.pbData.IsEmpty)
                    ZDebug.LogError("[ZRpc] unmarshal error2 stubName: {0} methodId: {1}", stub.Name(), msg.methodId);
            }
            catch
            {
                // The stub has logged it. The same would come again over another connection, so only this one is dropped.
                return;
            }
        }
        // Without a ZStub to ask, the call counts as one to recycle automatically.
        rpcQueue.AddStubCall(StubCall.Rent(msg, callMsg, stub?.IsAutoRecycle(msg.methodId) ?? true));
    }

    void OnReturn(ReturnMsg msg, IRpcQueue rpcQueue)
    {
        // The return names its call only by id, so the table of pending calls supplies the proxy
        // and the method. A call that has already ended, for example by a time-out, is no longer
        // in the table, and its late return is dropped.
        if (!proxyMgr_.TryGetMethod(msg.callId, out var method))
            return;
        var proxy = proxyMgr_.GetProxy(method.Uuid) as ZProxy;
        if (proxy == null && proxyMgr_.GetLuaProxy(method.Uuid) is not ZLuaProxy)
            return;
        var body = default(ReturnBody);
        if (proxy?.ForCs(method.MethodId) == true)
        {
            if (!proxy.Unmarshal(method.MethodId, msg.pbData, out body))
            {
                if (!msg.pbData.IsEmpty)
                    ZDebug.LogError("[ZRpc] unmarshal error proxyName: {0} methodId: {1}", proxy.Name(), method.MethodId);
            }
            else if (body.IsError)
            {
                ZDebug.LogError(body.ObjectValue as Exception, "[ZRpc] unmarshal error proxyName: {0} methodId: {1}", proxy.Name(), method.MethodId);
                // The caller gets a return with MarshalError, so it does not go on waiting for one
                // that cannot be read.
                rpcQueue.AddProxyReturn(ProxyReturn.Rent(msg.stubId, msg.callId, ZRpcError.MarshalError, body));
                return;
            }
        }
        rpcQueue.AddProxyReturn(ProxyReturn.Rent(msg, body));
    }

    /// <summary>Decodes the frame's content. Its notifications and returns wait in the frame until its turn comes.</summary>
    void OnFrameDown(FrameDownMsg frame)
    {
        var reader = new SequenceReader<byte>(frame.GetDataSequence());
        var content = 0L;
        // The flag is static, so the finally block has to reset it. Otherwise it would stay set
        // for later messages once a frame fails to decode.
        FrameDownMsg.IsProcessing = true;
        try
        {
            while (!reader.End)
            {
                if (!ZRpcCodec.Default.Decodable(ref reader))
                    throw new InvalidDataException("A downlink frame ends in the middle of a message.");
                // Null stands for a type that Rent does not know. Decode has already moved past
                // its bytes, so the next message can be read.
                if (ZRpcCodec.Default.Decode(ref reader) is not { } inner)
                    continue;
                // Counted after Decode, so a compressed message weighs its full size. The limit is
                // 67108864 bytes: with three messages of 30000000 bytes each, the sum is 60000000
                // after the second, and the third brings it to 90000000 and throws.
                content += inner.GetDataSequence().Length;
                if (content > MostFrameContent)
                    throw new InvalidDataException("A downlink frame holds too much.");
                inner.ConnUuid = frame.ConnUuid;
                if (inner is NotifyMsg or ReturnMsg)
                    OnMessage(inner, frame);
                else
                    Refuse(inner);
            }
        }
        finally
        {
            FrameDownMsg.IsProcessing = false;
        }
        // Reached only when the whole content was read, so a frame that ends too early or holds
        // too much is not queued.
        lock (frameDownLock_)
            frameDownPendingQueue_.Enqueue(frame);
    }

    /// <summary>Frames inside of frames could nest without end, and nothing else is numbered.</summary>
    static void Refuse(Message inner)
    {
        ZDebug.LogError("unexpected message type {0} in a downlink frame", inner.msgType);
        if (inner is FrameDownMsg frame)
            frame.ManualRecycle();
        else
            inner.Recycle();
    }

    /// <summary>
    /// Runs a listener's callback and logs what it throws, so the exception does not reach the code
    /// that raised the event. A null callback does nothing.
    /// </summary>
    static void Guard(Action? callback)
    {
        try
        {
            callback?.Invoke();
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
    }
}
