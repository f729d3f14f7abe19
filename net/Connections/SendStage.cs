using System.Buffers;
using DAraz.Interface;
using DAraz.Pool;

namespace Quilmet.ZNet;

/// <summary>Gathers what the codec writes, so that a message that fits leaves in one piece, and a larger one in order.</summary>
public abstract class SendStage : IBufferWriter<byte>, IFlushable
{
    const int PooledSize = 512;

    byte[]? buffer_;
    int pos_;

    public void Advance(int count) => pos_ += count;

    /// <summary>Exactly the wanted room.</summary>
    public Memory<byte> GetMemory(int sizeHint = 0)
    {
        if (buffer_ == null || buffer_.Length - pos_ < sizeHint)
            MakeRoom(sizeHint);
        return buffer_.AsMemory(pos_, sizeHint);
    }

    public Span<byte> GetSpan(int sizeHint = 0) => GetMemory(sizeHint).Span;

    public virtual void Flush() => DoFlush();

    protected abstract void Send(ReadOnlySpan<byte> bytes);

    void MakeRoom(int size)
    {
        DoFlush();
        if (buffer_?.Length >= size)
            return;
        if (buffer_?.Length == PooledSize)
            ZArrayPool<byte>.Shared.Recycle(buffer_);
        buffer_ = size > PooledSize ? new byte[size] : ZArrayPool<byte>.Shared.Rent(PooledSize);
    }

    void DoFlush()
    {
        if (pos_ == 0)
            return;
        var count = pos_;
        pos_ = 0;
        Send(buffer_.AsSpan(0, count));
    }
}
