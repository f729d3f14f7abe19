/*
 * Turns bytes into messages and back for a transport that subclasses supply. SendMsg and Close
 * only post events to the looper; ProcessSendMsg does the encoding, into the subclass's
 * SendBuffer. Incoming bytes are written into the span from GetReceiveSpan and announced with
 * Received, which decodes them and calls the handler. SetConnected starts the transport and
 * reports the opening, or reports the end, while OnCloseing shuts the socket and gives up
 * undecoded bytes.
 */
using System.Buffers;
using DAraz;
using DAraz.Pool;
using DAraz.Pool.Collections;

namespace Quilmet.ZNet;

/// <summary>What connections share, whatever carries their bytes. All but sending and closing is the network thread's.</summary>
public abstract class ZConnection(ZNetLooper looper_, IEventHandler handler_, ICodec codec_) : IConnection, IDisposable
{
    // Received and not decoded yet.
    readonly SegmentalWriter recvRb_ = new(ZArrayPool<byte>.Shared);
    /// <summary>
    /// Goes from 0 to 1 and never back, so the first Close decides which error is posted and later
    /// ones do nothing.
    /// </summary>
    int closing_;
    volatile bool connected_;
    object? userData_;

    public long Uuid { get; } = ZMisc.CreateUuid();

    protected ZNetLooper Looper => looper_;

    protected bool IsClosing => Volatile.Read(ref closing_) != 0;

    /// <summary>Messages are encoded into it.</summary>
    protected abstract IBufferWriter<byte> SendBuffer { get; }

    public IEventHandler GetHandler() => handler_;

    public ICodec GetCodec() => codec_;

    public object? GetUserData() => userData_;

    public void SetUserData(object? userData) => userData_ = userData;

    public abstract string LocallAddr();

    public abstract string RemoteAddr();

    public bool IsClosed() => !connected_;

    public void SendMsg(IMessage msg)
    {
        // When not connected, the refusal is reported at once on the caller's own thread.
        if (connected_)
            looper_.AddLoopEvent(new(EventType.Send, Uuid, msg));
        else
            handler_.OnSendErr(this, msg, ZNetError.ConnectionClosed);
    }

    public virtual void ProcessSendMsg(IMessage msg)
    {
        var err = codec_.Encode(SendBuffer, msg);
        if (err == ZNetError.None)
        {
            handler_.OnSendMsg(this, msg);
            return;
        }
        handler_.OnSendErr(this, msg, err);
        Close(err);
    }

    public void Close(ZNetError err)
    {
        if (Interlocked.Exchange(ref closing_, 1) == 0)
            looper_.AddLoopEvent(new(EventType.Close, Uuid, err: err));
    }

    public void Dispose() => looper_.AddLoopEvent(new(EventType.Close, Uuid));

    internal void SetConnected(bool value)
    {
        if (value == connected_)
            return;
        // Set before OnOpened runs, so that a handler which sends from there has its message
        // queued and not refused.
        connected_ = value;
        if (!value)
        {
            handler_.OnClosed(this);
            return;
        }
        OnStart();
        handler_.OnOpened(this);
    }

    internal void OnCloseing()
    {
        CloseSocket();
        recvRb_.TakeData().Dispose();
    }

    protected abstract void OnStart();

    protected abstract void CloseSocket();

    /// <summary>Room for received bytes, which <see cref="Received"/> then takes.</summary>
    protected Span<byte> GetReceiveSpan(int size) => recvRb_.GetSpan(size);

    /// <summary>Delivers all messages that are complete with the new bytes. Malformed ones close the connection.</summary>
    protected void Received(int count)
    {
        recvRb_.Advance(count);
        try
        {
            // Asked again before each message, since the handler may call Close in OnRecvMsg; what
            // is still buffered then stays undecoded.
            while (!IsClosing)
            {
                var reader = new SequenceReader<byte>(recvRb_.GetData());
                // With 30 bytes buffered and messages of 12, two rounds remove 24, and the third
                // returns here with 6 kept for the next call.
                if (!codec_.Decodable(ref reader))
                    return;
                var msg = codec_.Decode(ref reader);
                recvRb_.PopFront((int)reader.Consumed);
                if (msg != null)
                    handler_.OnRecvMsg(this, msg);
            }
        }
        catch (Exception e)
        {
            // Exceptions thrown by OnRecvMsg arrive here too and count as a codec error.
            ZDebug.LogError(e, e.Message);
            Close(ZNetError.CodecError);
            handler_.OnRecvErr(this, null, ZNetError.CodecError);
        }
    }
}
