/*
 * Adapts three functions to the processor interface, whose default MergeFrom then simply replaces
 * the old value.
 */
namespace Zproto;

/// <summary>
/// Func and Action can't take ref parameters, hence these two delegates.
/// </summary>
delegate T ValueReader<out T>(ref ParseContext input);

delegate void ValueWriter<in T>(ref WriteContext output, T value);

/// <summary>Numbers, texts and byte strings.</summary>
sealed class FunctionBasedFieldValueProcessor<T>(ValueReader<T> reader, ValueWriter<T> writer, Func<T, int> sizeCalculator) : IFieldMessageProcessor<T>
{
    public T ReadFrom(ref ParseContext input) => reader(ref input);

    public void WriteTo(ref WriteContext output, T value) => writer(ref output, value);

    public int CalculateSize(T value) => sizeCalculator(value);
}
