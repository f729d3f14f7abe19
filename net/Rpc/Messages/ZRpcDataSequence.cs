using System.Buffers;
using DAraz.Pool.Collections;
using VeltEngine;

namespace Quilmet.ZRpc;

/// <summary>A payload that outlives its message.</summary>
public struct ZRpcDataSequence
{
    public ReadOnlySequence<byte> Payload;

    /// <summary>Whether the payload is a pooled array that goes back with this.</summary>
    public bool IsOwner;

    public void Take(in ReadOnlySequence<byte> sequence) =>
        (Payload, IsOwner) = (sequence, !sequence.IsEmpty && !SegmentalWriter.IsManaged(sequence));

    public void Recycle()
    {
        if (IsOwner)
            SimplePbMesasge.RecycleArray(Payload);
        this = default;
    }

    /// <summary>The bytes in one run. A copy, where one is needed, lives in frame memory.</summary>
    public readonly unsafe ReadOnlySpan<byte> GetDataSpan()
    {
        if (Payload.IsSingleSegment)
            return Payload.FirstSpan;
        var copy = new Span<byte>(FrameMemory.Alloc((int)Payload.Length), (int)Payload.Length);
        Payload.CopyTo(copy);
        return copy;
    }
}
