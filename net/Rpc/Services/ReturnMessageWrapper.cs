/*
 * Merges a reply's payload into a message that the caller supplies, skipping fields that do not
 * hold it.
 */
using System.Buffers;
using Zproto;

namespace Quilmet.ZRpc;

/// <summary>A reply that holds a message, in field 1 or 2.</summary>
public readonly struct ReturnMessageWrapper(IBufferMessage message)
{
    readonly IBufferMessage _message = message;

    public IBufferMessage Value => _message;

    public void MergeFrom(in ReadOnlySequence<byte> data)
    {
        using var bytes = new ContiguousBytes(data);
        var input = new ParseContext(bytes.Span);
        uint tag;
        while ((tag = input.ReadTag()) != 0)
        {
            // A tag is the field number times 8 plus the wire type; length-delimited is 2, so
            // fields 1 and 2 give 10 and 18.
            if (tag is 10 or 18)
                input.ReadMessage(_message);
            else
                input.SkipLastField();
        }
    }
}
