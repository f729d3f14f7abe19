namespace Zproto;

/// <summary>Messages with a pooled class.</summary>
sealed class FieldMessageProcessor<T> : IFieldMessageProcessor<T> where T : class, IMessage<T>
{
    public static readonly FieldMessageProcessor<T> Default = new();

    public T ReadFrom(ref ParseContext input)
    {
        var message = T.Rent();
        input.ReadMessage(message);
        return message;
    }

    public void WriteTo(ref WriteContext output, T value) => output.WriteMessage(value);

    public int CalculateSize(T value) => WireSize.Message(value);
}
