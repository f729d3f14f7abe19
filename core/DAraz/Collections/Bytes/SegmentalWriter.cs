using System.Buffers;

namespace DAraz.Pool.Collections;

/// <summary>An unbounded queue of bytes: written at the back, consumed at the front, readable in place meanwhile.</summary>
public sealed class SegmentalWriter(ZArrayPool<byte>? arrayPool) : SegmentalWriterGeneric<byte>(arrayPool)
{
    [ThreadStatic]
    static SegmentalWriter? shared_;

    /// <summary>The calling thread's own writer.</summary>
    public static SegmentalWriter Shared => shared_ ??= new(ZArrayPool<byte>.Shared);

    /// <summary>Whether the bytes lie in pooled segments, which only <see cref="SegmentalWriterGeneric{T}.RecyclableData"/> may give back.</summary>
    public static bool IsManaged(in ReadOnlySequence<byte> sequence) =>
        !sequence.IsEmpty && sequence.Start.GetObject() is BufferSegment<byte>;

    public int Len() => _length;

    public int Remain() => int.MaxValue;

    public int Write(ReadOnlySpan<byte> source)
    {
        var length = source.Length;
        while (!source.IsEmpty)
        {
            var free = GetSpan();
            var count = Math.Min(free.Length, source.Length);
            source[..count].CopyTo(free);
            Advance(count);
            source = source[count..];
        }
        return length;
    }

    public ReadOnlySpan<byte> GetFrontSpan() => GetFrontMemory().Span;

    /// <summary>The unread bytes of the first segment.</summary>
    public ReadOnlyMemory<byte> GetFrontMemory() => _headSegment == null ? default : _headSegment.Memory[_headOffset..];

    /// <summary>Copies what fits without consuming it.</summary>
    public int Peek(Span<byte> destination)
    {
        var data = GetData();
        var count = (int)Math.Min(data.Length, destination.Length);
        data.Slice(0, count).CopyTo(destination);
        return count;
    }

    public int Read(Span<byte> destination)
    {
        var count = Peek(destination);
        PopFront(count);
        return count;
    }

    /// <summary>Consumes bytes. A segment goes back to its pool as soon as nothing unread is left in it.</summary>
    public void PopFront(int byteCount)
    {
        if (byteCount < 0 || byteCount > _length)
            throw new ArgumentOutOfRangeException(nameof(byteCount));
        _length -= byteCount;
        while (byteCount > 0)
        {
            var available = _headSegment!.Memory.Length - _headOffset;
            if (byteCount < available)
            {
                _headOffset += byteCount;
                return;
            }
            byteCount -= available;
            DropHead();
        }
    }

    void DropHead()
    {
        var head = _headSegment!;
        _headSegment = head.Next;
        if (_headSegment == null)
            _currentSegment = null;
        _headOffset = 0;
        _segmentPool.Put(_arrayPool, head);
    }
}
