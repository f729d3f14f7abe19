using System.Buffers;

namespace DAraz.Pool.Collections;

/// <summary>An output buffer that grows by pooled segments. What was written is read or handed over without copying.</summary>
public partial class SegmentalWriterGeneric<T>(ZArrayPool<T>? arrayPool) : IBufferWriter<T>
{
    protected static readonly BufferSegmentPool<T> _segmentPool = new();

    protected readonly ZArrayPool<T>? _arrayPool = arrayPool;
    protected BufferSegment<T>? _headSegment;
    protected BufferSegment<T>? _currentSegment;

    /// <summary>How much of the first segment was consumed.</summary>
    protected int _headOffset;
    protected int _length;

    public int Length => _length;

    /// <summary>Room for at least <paramref name="sizeHint"/> elements in one piece.</summary>
    public Memory<T> GetMemory(int sizeHint = 0)
    {
        if (_currentSegment != null)
        {
            var free = _currentSegment.GetMemory();
            if (free.Length >= Math.Max(sizeHint, 1))
                return free;
        }
        var segment = _segmentPool.Get(_arrayPool, sizeHint);
        segment.AddAfter(_currentSegment);
        _headSegment ??= segment;
        _currentSegment = segment;
        return segment.GetMemory();
    }

    public Span<T> GetSpan(int sizeHint = 0) => GetMemory(sizeHint).Span;

    public void Advance(int count)
    {
        _currentSegment!.Advance(count);
        _length += count;
    }

    /// <summary>Everything written and not consumed, valid until the writer changes.</summary>
    public ReadOnlySequence<T> GetData() => _headSegment == null
        ? ReadOnlySequence<T>.Empty
        : new(_headSegment, _headOffset, _currentSegment!, _currentSegment!.Memory.Length);

    /// <summary>Hands the content over, segments included, and leaves the writer empty.</summary>
    public RecyclableData TakeData()
    {
        var data = new RecyclableData(_arrayPool, _headSegment, GetData());
        _headSegment = _currentSegment = null;
        _headOffset = _length = 0;
        return data;
    }

    public void ResetAndKeepOneSegment()
    {
        if (_headSegment == null)
            return;
        PutChain(_arrayPool, _headSegment.Next);
        _headSegment.SetNext(null);
        _headSegment.Reset();
        _currentSegment = _headSegment;
        _headOffset = _length = 0;
    }

    static void PutChain(ZArrayPool<T>? arrayPool, BufferSegment<T>? segment)
    {
        while (segment != null)
        {
            var next = segment.Next;
            _segmentPool.Put(arrayPool, segment);
            segment = next;
        }
    }
}
