namespace Zproto;

/// <summary>Reads, writes and measures values of one type and encoding, without their tags. All codecs of the type share it.</summary>
public interface IFieldMessageProcessor<T>
{
    T ReadFrom(ref ParseContext input);

    void WriteTo(ref WriteContext output, T value);

    int CalculateSize(T value);

    /// <summary>Reads into a value that holds something already: messages keep the fields that don't come.</summary>
    void MergeFrom(ref ParseContext input, ref T value) => value = ReadFrom(ref input);

    /// <summary>Takes over another value, and of a pooled message only the fields that are set there.</summary>
    /// <returns>false if there is no other value</returns>
    bool MergeField(ref T value, T other)
    {
        value = other;
        return true;
    }
}
