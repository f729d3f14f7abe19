namespace Zproto;

/// <summary>Reads, writes and measures values of one type and encoding, without their tags. All codecs of the type share it.</summary>
public interface IFieldMessageProcessor<T>
{
    T ReadFrom(ref ParseContext input);

    void WriteTo(ref WriteContext output, T value);

    int CalculateSize(T value);
}
