/*
 * Lets Target travel where an IBufferMessage is expected; the wrapper itself has no content to
 * parse.
 */
namespace Zproto;

public class GenRetMessage : IBufferMessage
{
    public IBufferMessage? Target;

    public object? Descriptor => null;

    /// <summary>
    /// Leaves the input unread and Target as it was.
    /// </summary>
    public void InternalMergeFrom(ref ParseContext input) { }

    public void InternalWriteTo(ref WriteContext output) => throw new NotImplementedException();

    public void MergeFrom(ReadOnlySpan<byte> input) => throw new NotImplementedException();

    public void WriteTo(Span<byte> output) => throw new NotImplementedException();

    public int CalculateSize() => throw new NotImplementedException();

    public void OnRent() => throw new NotImplementedException();

    public void OnRecycle() => throw new NotImplementedException();

    /// <summary>
    /// Throws, so the wrapper must not reach code that gives messages back, such as
    /// MessageCreator.Return.
    /// </summary>
    public void Recycle() => throw new NotImplementedException();
}
