using Quilmet.ZNet;
using Quilmet.ZRpc;

namespace ZRpc;

/// <summary>
/// Keeps uplink frames until the server has them, oldest first in a ring. A frame leaves once, and again only after a
/// rewind; how many leave at a time grows with the acknowledgements.
/// </summary>
public sealed class ZRpcFrameContext<T> where T : class, ISequencedMessage, IMessage
{
    const int MostAtOnce = 32;

    T?[] items_ = new T?[256];
    int beginPos_;
    int count_;
    int sendOffset_;
    int sendSize_ = 1;

    public int Count => count_;

    /// <summary>0 when no frame is kept.</summary>
    public uint FirstSequence => count_ == 0 ? 0 : this[0]!.GetSequence();

    ref T? this[int i] => ref items_[(beginPos_ + i) % items_.Length];

    public void Add(T item)
    {
        if (count_ == items_.Length)
        {
            var grown = new T?[count_ * 2];
            for (var i = 0; i < count_; i++)
                grown[i] = this[i];
            (items_, beginPos_) = (grown, 0);
        }
        this[count_++] = item;
    }

    public void Clear()
    {
        Array.Clear(items_);
        beginPos_ = count_ = sendOffset_ = 0;
    }

    /// <summary>Lets go of all frames up to the given one. The network thread may be sending them, so it gives them back.</summary>
    public void Ack(uint sequence)
    {
        var freed = 0;
        for (; freed < count_ && this[freed]!.GetSequence() <= sequence; freed++)
        {
            ZNetCtrl.Instance.GetLooper().DelayRecycle(this[freed]!);
            this[freed] = null;
        }
        if (freed == 0)
            return;
        beginPos_ = (beginPos_ + freed) % items_.Length;
        count_ -= freed;
        sendOffset_ = Math.Max(sendOffset_ - freed, 0);
        sendSize_ = Math.Min(sendSize_ + 1, MostAtOnce);
    }

    /// <summary>Sends all frames after the given one again.</summary>
    public void Rewind(uint ackSequence)
    {
        Ack(ackSequence);
        (sendOffset_, sendSize_) = (0, 1);
    }

    public void Update(ITransport transport)
    {
        for (var sent = 0; sent < sendSize_ && sendOffset_ < count_; sent++)
            transport.SendMsg(this[sendOffset_++]!);
    }
}
