/*
 * Reads pooled messages into instances rented from their own class, and merges or copies them
 * without sharing an instance between two holders.
 */
namespace Zproto;

/// <summary>Messages with a pooled class.</summary>
sealed class FieldMessageProcessor<T> : IFieldMessageProcessor<T> where T : class, IMessage<T>
{
    public static readonly FieldMessageProcessor<T> Default = new();

    public T ReadFrom(ref ParseContext input)
    {
        T message = null!;
        MergeFrom(ref input, ref message);
        return message;
    }

    public void WriteTo(ref WriteContext output, T value) => output.WriteMessage(value);

    public int CalculateSize(T value) => WireSize.Message(value);

    /// <summary>
    /// The rented message is stored in value before reading starts, so fields are merged into
    /// whatever is there.
    /// </summary>
    public void MergeFrom(ref ParseContext input, ref T value) => input.ReadMessage(value ??= T.Rent());

    public bool MergeField(ref T value, T other)
    {
        if (other == null)
            return false;
        // Cloning keeps two owners from recycling one object; otherwise the other message is
        // encoded and read over this one.
        if (value == null)
            value = other.Clone();
        else
            value.MergeFrom(other.ToByteArray());
        return true;
    }
}
