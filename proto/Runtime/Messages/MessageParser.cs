using System.Buffers;

namespace Zproto;

/// <summary>Makes rented messages from bytes.</summary>
public sealed class MessageParser<T> where T : class, IMessage<T>
{
    public T ParseFrom(ReadOnlySpan<byte> input)
    {
        var message = T.Rent();
        message.MergeFrom(input);
        return message;
    }

    public T ParseFrom(ReadOnlySequence<byte> input, ParseOptions options = ParseOptions.None)
    {
        var message = T.Rent();
        message.MergeFrom(input, options);
        return message;
    }
}
