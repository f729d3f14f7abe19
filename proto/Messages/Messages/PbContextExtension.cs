using System.Buffers;

namespace Zproto;

/// <summary>Comparing, reading and writing messages that are held inline; the operations are generated for each type.</summary>
public static partial class PbContextExtension
{
    static void Merge<T>(IMergeWriteProcessor<T> processor, ref T value, ReadOnlySpan<byte> buffer) where T : struct
    {
        var input = new ParseContext(buffer);
        processor.InternalMergeFrom(ref input, ref value);
    }

    static void Merge<T>(IMergeWriteProcessor<T> processor, ref T value, ReadOnlySequence<byte> buffer) where T : struct
    {
        using var bytes = new ContiguousBytes(buffer);
        Merge(processor, ref value, bytes.Span);
    }
}
