using DAraz.Interface;

namespace DAraz.Pool.Collections;

/// <summary>
/// A rented ring of bytes of fixed capacity, filled at one end and emptied at the other.
/// One slot always stays free, so that a full ring differs from an empty one.
/// </summary>
public sealed partial class ZRingBuffer : IObjPooled, IBuffer<byte>
{
    static readonly ZObjectPool<ZRingBuffer> pool_ = new(() => new ZRingBuffer(), 0, 0);

    byte[]? buffer_;
    int size_;
    int rPos_;
    int wPos_;

    ZRingBuffer() { }

    public static ZRingBuffer Rent(int capacity)
    {
        if (capacity < 1)
            throw new InvalidOperationException("capacity must > 0");
        var buffer = pool_.Rent();
        buffer.Reset(capacity);
        return buffer;
    }

    public static void Return(ref ZRingBuffer? buffer) => pool_.Return(ref buffer);

    /// <summary>Drops the content and takes storage for another capacity, none for 0.</summary>
    public void Reset(int capacity)
    {
        ZArrayPool<byte>.Shared.Return(ref buffer_);
        if (capacity > 0)
            buffer_ = ZArrayPool<byte>.Shared.Rent(capacity);
        size_ = capacity;
        rPos_ = wPos_ = 0;
    }

    public int Cap() => size_;

    public int Len() => wPos_ >= rPos_ ? wPos_ - rPos_ : wPos_ + size_ - rPos_;

    public int Remain() => buffer_ == null ? 0 : size_ - 1 - Len();

    public bool IsEmpty() => Len() == 0;

    public bool IsFull() => Remain() == 0;

    /// <summary>Discards up to <paramref name="count"/> bytes and returns how many.</summary>
    public int Skip(int count)
    {
        count = Math.Min(count, Len());
        Advance(ref rPos_, count);
        return count;
    }

    /// <summary>Copies what fits without consuming it.</summary>
    public int Peek(Span<byte> destination)
    {
        var count = Math.Min(Len(), destination.Length);
        var first = Math.Min(count, size_ - rPos_);
        buffer_.AsSpan(rPos_, first).CopyTo(destination);
        buffer_.AsSpan(0, count - first).CopyTo(destination[first..]);
        return count;
    }

    public int Read(Span<byte> destination) => Skip(Peek(destination));

    /// <summary>Appends as much of the source as fits.</summary>
    public int Write(ReadOnlySpan<byte> source)
    {
        var count = Math.Min(Remain(), source.Length);
        var first = Math.Min(count, size_ - wPos_);
        source[..first].CopyTo(buffer_.AsSpan(wPos_));
        source[first..count].CopyTo(buffer_);
        Advance(ref wPos_, count);
        return count;
    }

    public void OnRent() { }

    public void OnRecycle() => Reset(0);

    public void Recycle() => pool_.Recycle(this);

    void Advance(ref int position, int count)
    {
        position += count;
        if (position >= size_)
            position -= size_;
    }
}
