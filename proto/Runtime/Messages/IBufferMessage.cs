using DAraz.Pool;

namespace Zproto;

/// <summary>A pooled message that reads and writes itself in protobuf's encoding.</summary>
public interface IBufferMessage : IObjPooled
{
    /// <summary>Number of bytes that <see cref="InternalWriteTo"/> writes.</summary>
    int CalculateSize();

    void InternalWriteTo(ref WriteContext output);

    /// <summary>Merges fields up to the end of the input or of the enclosing length.</summary>
    void InternalMergeFrom(ref ParseContext input);
}
