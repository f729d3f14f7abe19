using System.Buffers;

namespace DAraz.Pool.Collections;

public partial class SegmentalWriterGeneric<T>
{
    /// <summary>Data that was taken out of a writer. Its holder disposes it once, which gives the segments back.</summary>
    public readonly struct RecyclableData(ZArrayPool<T>? arrayPool, BufferSegment<T>? head, ReadOnlySequence<T> sequence) : IDisposable
    {
        readonly ReadOnlySequence<T> _sequence = sequence;

        public ReadOnlySequence<T> Sequence => _sequence;

        public bool IsNull => head == null;

        public void Dispose() => PutChain(arrayPool, head);
    }
}
