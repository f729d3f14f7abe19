using System.Buffers;
using DAraz.Pool;

namespace Zproto;

/// <summary>The bytes of a sequence in one run: its only segment, or a pooled copy of several.</summary>
public readonly ref struct ContiguousBytes
{
    readonly byte[]? copy;

    public ContiguousBytes(in ReadOnlySequence<byte> input)
    {
        if (input.IsSingleSegment)
        {
            Span = input.FirstSpan;
            return;
        }
        var length = checked((int)input.Length);
        copy = ZArrayPool<byte>.Shared.Rent(length);
        input.CopyTo(copy);
        Span = copy.AsSpan(0, length);
    }

    public ReadOnlySpan<byte> Span { get; }

    public void Dispose() => ZArrayPool<byte>.Shared.Recycle(copy);
}
