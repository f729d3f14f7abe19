using System.Diagnostics.CodeAnalysis;

namespace Zproto;

/// <summary>Bytes that are no valid protobuf message.</summary>
public sealed class MalformedMessageException(string message) : IOException(message)
{
    [DoesNotReturn]
    internal static void Truncated() =>
        throw new MalformedMessageException("The input ended in the middle of a field: it was cut off, or a length in it is wrong.");

    [DoesNotReturn]
    internal static void NegativeSize() => throw new MalformedMessageException("The input has a field with a negative length.");

    [DoesNotReturn]
    internal static void BadVarint() => throw new MalformedMessageException("The input has a number of more than ten bytes.");

    [DoesNotReturn]
    internal static void BadTag() => throw new MalformedMessageException("The input has an invalid tag.");

    [DoesNotReturn]
    internal static void TooDeep() => throw new MalformedMessageException("The messages of the input are nested too deeply.");

    [DoesNotReturn]
    internal static void TooMany() => throw new MalformedMessageException("The input holds too many messages.");
}
