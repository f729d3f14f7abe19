using System.Buffers;

namespace Zproto;

public static class MessageExtensions
{
    public static void MergeFrom(this IBufferMessage message, ReadOnlySpan<byte> input)
    {
        var context = new ParseContext(input);
        message.InternalMergeFrom(ref context);
    }

    public static void MergeFrom(this IBufferMessage message, ReadOnlyMemory<byte> input, ParseOptions options)
    {
        var context = new ParseContext(input, options);
        message.InternalMergeFrom(ref context);
    }

    /// <summary>Reads a sequence; one of several segments is joined first, and its byte strings are copied.</summary>
    public static void MergeFrom(this IBufferMessage message, ReadOnlySequence<byte> input, ParseOptions options = ParseOptions.None)
    {
        if (input.IsSingleSegment)
        {
            message.MergeFrom(input.First, options);
            return;
        }
        using var bytes = new ContiguousBytes(input);
        message.MergeFrom(bytes.Span);
    }

    public static void WriteTo(this IBufferMessage message, IBufferWriter<byte> output)
    {
        var size = message.CalculateSize();
        var context = new WriteContext(output.GetSpan(size)[..size]);
        message.InternalWriteTo(ref context);
        output.Advance(size);
    }

    /// <summary>Writes the message to the beginning of the buffer and returns its size.</summary>
    public static int WriteTo(this IBufferMessage message, Span<byte> output)
    {
        var context = new WriteContext(output);
        message.InternalWriteTo(ref context);
        return context.Position;
    }

    public static byte[] ToByteArray(this IBufferMessage message)
    {
        var bytes = new byte[message.CalculateSize()];
        message.WriteTo(bytes);
        return bytes;
    }

    public static ByteString ToByteString(this IBufferMessage message)
    {
        var result = ByteString.Create(message.CalculateSize(), out var content);
        message.WriteTo(content);
        return result;
    }
}
