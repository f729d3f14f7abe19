/*
 * Decodes a single-value reply with the parser for T, leaving Value at its default when field 1 is
 * absent, as in an empty payload.
 */
using System.Buffers;
using Zproto;

namespace Quilmet.ZRpc;

/// <summary>A reply of one value, which is field 1 of a message.</summary>
public struct ReturnValueWrapper<T>
{
    public delegate T ParseDelegate(ref ParseContext input);

    public static readonly ParseDelegate ParseFunc = (ParseDelegate)ReturnValueParsers.For(typeof(T));

    public T Value { get; private set; }

    public void MergeFrom(in ReadOnlySequence<byte> data)
    {
        using var bytes = new ContiguousBytes(data);
        var input = new ParseContext(bytes.Span);
        uint tag;
        while ((tag = input.ReadTag()) != 0)
        {
            // Only the field number is compared, as the wire type varies with T: tag 8 for an int
            // and 10 for a string both shift to 1. A repeated field overwrites the earlier value.
            if (tag >> 3 == 1)
                Value = ParseFunc(ref input);
            else
                input.SkipLastField();
        }
    }
}
