/*
 * Joins a processor to a tag and adds the rule for single fields and map entries that a value
 * equal to the default is left out. Lists call Write and CalculateSize instead, which know neither
 * tag nor default.
 */
using System.Diagnostics.CodeAnalysis;

namespace Zproto;

/// <summary>Tag and encoding of one field, list element, map key or map value.</summary>
public sealed class FieldCodec<T>
{
    static readonly EqualityComparer<T> equality = EqualityComparer<T>.Default;

    internal FieldCodec(uint tag, IFieldMessageProcessor<T> processor, int fixedSize = 0, [AllowNull] T defaultValue = default)
    {
        Processor = processor;
        Tag = tag;
        TagSize = WireSize.UInt32(tag);
        FixedSize = fixedSize;
        DefaultValue = defaultValue!;
        // Wire type 2 is length-delimited and also marks texts and messages, so T must be a
        // primitive too. For field 1 of int, tag 10 gives a packed list and tag 8 doesn't.
        PackedRepeatedField = typeof(T).IsPrimitive && (tag & 7) == 2;
    }

    public IFieldMessageProcessor<T> Processor { get; }
    public uint Tag { get; }
    public int TagSize { get; }

    /// <summary>Encoded size of every value, 0 when it varies.</summary>
    public int FixedSize { get; }

    public bool PackedRepeatedField { get; }

    [MaybeNull]
    public T DefaultValue { get; }

    public T Read(ref ParseContext input) => Processor.ReadFrom(ref input);

    public void Write(ref WriteContext output, T value) => Processor.WriteTo(ref output, value);

    public int CalculateSize(T value) => Processor.CalculateSize(value);

    public bool IsDefault(T value) => equality.Equals(value, DefaultValue);

    /// <summary>
    /// Must leave out exactly what WriteTagAndValue leaves out, because lengths are written ahead
    /// of the data.
    /// </summary>
    public int CalculateSizeWithTag(T value) => IsDefault(value) ? 0 : TagSize + Processor.CalculateSize(value);

    public void WriteTagAndValue(ref WriteContext output, T value)
    {
        if (IsDefault(value))
            return;
        output.WriteTag(Tag);
        Processor.WriteTo(ref output, value);
    }
}
