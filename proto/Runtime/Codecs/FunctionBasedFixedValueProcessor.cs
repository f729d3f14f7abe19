namespace Zproto;

/// <summary>Numbers that take the same room whatever they are.</summary>
sealed class FunctionBasedFixedValueProcessor<T>(ValueReader<T> reader, ValueWriter<T> writer, int fixedSize) : IFieldMessageProcessor<T>
{
    public T ReadFrom(ref ParseContext input) => reader(ref input);

    public void WriteTo(ref WriteContext output, T value) => writer(ref output, value);

    public int CalculateSize(T value) => fixedSize;
}
