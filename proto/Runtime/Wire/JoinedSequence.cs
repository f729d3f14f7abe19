using System.Buffers;
using DAraz.Pool;

namespace Zproto;

/// <summary>The segments of a sequence in one pooled array.</summary>
public readonly ref struct JoinedSequence
{
    readonly byte[] array;

    public JoinedSequence(ReadOnlySequence<byte> input)
    {
        var length = checked((int)input.Length);
        array = ZArrayPool<byte>.Shared.Rent(length);
        input.CopyTo(array);
        Span = array.AsSpan(0, length);
    }

    public ReadOnlySpan<byte> Span { get; }

    public void Dispose() => ZArrayPool<byte>.Shared.Recycle(array);
}
