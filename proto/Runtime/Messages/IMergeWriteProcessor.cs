namespace Zproto;

/// <summary>Encodes and decodes one type of message that is held inline.</summary>
public interface IMergeWriteProcessor<T> where T : struct
{
    void InternalMergeFrom(ref ParseContext input, ref T value);

    void InternalWriteTo(ref WriteContext output, ref readonly T value);

    int CalculateSize(ref readonly T value);
}
