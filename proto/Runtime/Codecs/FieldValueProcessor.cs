namespace Zproto;

/// <summary>Messages that are held inline.</summary>
sealed class FieldValueProcessor<T>(IMergeWriteProcessor<T> processor) : IFieldMessageProcessor<T> where T : struct
{
    static FieldValueProcessor<T>? shared;

    /// <summary>Each kind of message has but one processor, so the first serves all its fields.</summary>
    public static FieldValueProcessor<T> Of(IMergeWriteProcessor<T> processor) => shared ??= new(processor);

    public T ReadFrom(ref ParseContext input)
    {
        var value = default(T);
        MergeFrom(ref input, ref value);
        return value;
    }

    public void WriteTo(ref WriteContext output, T value) => output.WriteMessage(processor, in value);

    public int CalculateSize(T value) => WireSize.Delimited(processor.CalculateSize(in value));

    public void MergeFrom(ref ParseContext input, ref T value) => input.ReadMessage(processor, ref value);
}
