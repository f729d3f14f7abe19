using System.Buffers;
using DAraz;
using DAraz.Pool;
using DAraz.Pool.Collections;
using Quilmet.ZNet;
using Zproto;
using ZRpc;

namespace Quilmet.ZRpc;

public sealed partial class ZRpcImpl
{
    ZList<SimplePbMesasge>? frameUpList_;
    ZRpcFrameContext<FrameUpMsg>? frameUpWindow_;
    uint lastClientSequence_;
    bool frameDownPacketEnabled_;
    volatile EchoState echoState_;

    // The connection on which server and client agree about the session.
    long settledConn_;

    // Younger than all connections of earlier sessions.
    long sessionStart_;

    public EchoState EchoState => echoState_;

    /// <summary>
    /// Off until the server has answered which session the connection continues: then downlink frames are processed
    /// and kept uplink frames leave.
    /// </summary>
    public void SetFrameDownPacketEnabled(bool enabled)
    {
        frameDownPacketEnabled_ = enabled;
        settledConn_ = enabled ? transfer_.CurrentUuid : 0;
    }

    /// <summary>A call with a call id, a notification with 0. Takes the message only when there is no error.</summary>
    public ZRpcError SendMsg(ulong uuid, uint stubId, uint callId, uint methodId, IBufferMessage? pbMsg, bool framePack)
    {
        var transport = framePack ? null : OpenTransport();
        if (!framePack && transport == null)
            return ZRpcError.TransportClosed;
        var message = NewMessage(uuid, stubId, callId, methodId);
        message.pbMsg = pbMsg;
        Send(message, transport);
        return ZRpcError.None;
    }

    /// <inheritdoc cref="SendMsg"/>
    public ZRpcError SendBytes(ulong uuid, uint stubId, uint callId, uint methodId, byte[]? pbData, uint pbSize, bool framePack)
    {
        var transport = framePack ? null : OpenTransport();
        if (!framePack && transport == null)
            return ZRpcError.TransportClosed;
        var message = NewMessage(uuid, stubId, callId, methodId);
        message.pbData = pbData == null ? ReadOnlySequence<byte>.Empty : new(pbData, 0, (int)pbSize);
        Send(message, transport);
        return ZRpcError.None;
    }

    /// <summary>Late in every frame: packs what was called in it, and sends kept frames once the session is settled.</summary>
    public void FrameUpdate()
    {
        if (frameUpList_ is { Count: > 0 } list)
        {
            var frame = ZObjectPool<FrameUpMsg>.Shared.Rent();
            (frame.OutgoingList, frame.Failures, frame.ClientSequence) = (list, this, ++lastClientSequence_);
            frameUpList_ = null;
            (frameUpWindow_ ??= new()).Add(frame);
        }
        if (frameUpWindow_ is { Count: > 0 } window && OpenTransport() is { } transport && transport.Uuid == settledConn_)
            window.Update(transport);
    }

    /// <summary>Forgets the session: what earlier connections still bring of it is dropped.</summary>
    public void FrameClear()
    {
        sessionStart_ = ZMisc.CreateUuid();
        Volatile.Write(ref lastServerSequence_, 0);
        lastClientSequence_ = 0;
        settledConn_ = 0;
        frameUpWindow_?.Clear();
        frameUpList_?.Clear();
        ackFrameUpQueue_.Clear();
        frameDownQueue_.Clear();
        lock (frameDownLock_)
            frameDownPendingQueue_.Clear();
    }

    public void AckClientSequence(uint clientSequence) => frameUpWindow_?.Ack(clientSequence);

    public void ResendFrameUp(uint ackSequence) => frameUpWindow_?.Rewind(ackSequence);

    /// <summary>Asks for the downlink frames after the last one that was processed.</summary>
    public void RequestRewindFrameDownInternal()
    {
        if (OpenTransport() is not { } transport)
            return;
        var message = ZObjectPool<RewindFrameMsg>.Shared.Rent();
        message.FromSequence = lastServerSequence_;
        transport.SendMsg(message);
    }

    public ZRpcError SendEcho()
    {
        if (OpenTransport() is not { } transport)
            return ZRpcError.TransportClosed;
        // The reply may be here before the call below returns.
        echoState_ = EchoState.EchoSentNotReceived;
        transport.SendMsg(ZObjectPool<EchoMsg>.Shared.Rent());
        return ZRpcError.None;
    }

    public void ResetEcho() => echoState_ = EchoState.EchoNotSent;

    ITransport? OpenTransport() => transfer_.GetTransport() is { } transport && !transport.IsClosed() ? transport : null;

    static SimplePbMesasge NewMessage(ulong uuid, uint stubId, uint callId, uint methodId)
    {
        if (callId == 0)
        {
            var notify = ZObjectPool<NotifyMsg>.Shared.Rent();
            (notify.serviceUuid, notify.stubId, notify.methodId) = (uuid, stubId, methodId);
            return notify;
        }
        var call = ZObjectPool<CallMsg>.Shared.Rent();
        (call.serviceUuid, call.stubId, call.callId, call.methodId) = (uuid, stubId, callId, methodId);
        return call;
    }

    void Send(SimplePbMesasge message, ITransport? transport)
    {
        if (transport != null)
            transport.SendMsg(message);
        else
            (frameUpList_ ??= ZList<SimplePbMesasge>.Rent()).Add(message);
    }
}
