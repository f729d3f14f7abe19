/*
 * Builds codecs for single fields by joining a tag to a processor that reads, writes and measures
 * one encoding. The processors know nothing of tags and keep no state between calls, so one static
 * instance serves every field of its encoding, and each call of a factory method makes only a
 * small codec around it. Types of fixed size also hand that size to the codec, which lets list
 * code work out sizes without visiting the elements.
 */
namespace Zproto;

/// <summary>Codecs by the encoding of their values; the tag decides whether a list is written packed.</summary>
public static class FieldCodec
{
    /// <summary>
    /// A bool is a varint of one byte, which is just what sizeof(bool) gives.
    /// </summary>
    static readonly FunctionBasedFixedValueProcessor<bool> boolean = new((ref i) => i.ReadBool(), (ref o, v) => o.WriteBool(v), sizeof(bool));
    /// <summary>
    /// The size depends on the value, so a function measures it: as a varint, 1 takes one byte and
    /// 300 takes two.
    /// </summary>
    static readonly FunctionBasedFieldValueProcessor<int> int32 = new((ref i) => i.ReadInt32(), (ref o, v) => o.WriteInt32(v), WireSize.Int32);
    static readonly FunctionBasedFieldValueProcessor<uint> uint32 = new((ref i) => i.ReadUInt32(), (ref o, v) => o.WriteUInt32(v), WireSize.UInt32);
    static readonly FunctionBasedFieldValueProcessor<long> int64 = new((ref i) => i.ReadInt64(), (ref o, v) => o.WriteInt64(v), WireSize.Int64);
    static readonly FunctionBasedFieldValueProcessor<ulong> uint64 = new((ref i) => i.ReadUInt64(), (ref o, v) => o.WriteUInt64(v), WireSize.UInt64);
    /// <summary>
    /// The signed forms use zigzag encoding, so that small negative numbers stay short: -1 is sent
    /// as 1 and takes one byte.
    /// </summary>
    static readonly FunctionBasedFieldValueProcessor<int> sInt32 = new((ref i) => i.ReadSInt32(), (ref o, v) => o.WriteSInt32(v), WireSize.SInt32);
    static readonly FunctionBasedFieldValueProcessor<long> sInt64 = new((ref i) => i.ReadSInt64(), (ref o, v) => o.WriteSInt64(v), WireSize.SInt64);
    static readonly FunctionBasedFixedValueProcessor<uint> fixed32 = new((ref i) => i.ReadFixed32(), (ref o, v) => o.WriteFixed32(v), sizeof(uint));
    static readonly FunctionBasedFixedValueProcessor<ulong> fixed64 = new((ref i) => i.ReadFixed64(), (ref o, v) => o.WriteFixed64(v), sizeof(ulong));
    static readonly FunctionBasedFixedValueProcessor<int> sFixed32 = new((ref i) => i.ReadSFixed32(), (ref o, v) => o.WriteSFixed32(v), sizeof(int));
    static readonly FunctionBasedFixedValueProcessor<long> sFixed64 = new((ref i) => i.ReadSFixed64(), (ref o, v) => o.WriteSFixed64(v), sizeof(long));
    static readonly FunctionBasedFixedValueProcessor<float> single = new((ref i) => i.ReadFloat(), (ref o, v) => o.WriteFloat(v), sizeof(float));
    static readonly FunctionBasedFixedValueProcessor<double> real = new((ref i) => i.ReadDouble(), (ref o, v) => o.WriteDouble(v), sizeof(double));
    static readonly FunctionBasedFieldValueProcessor<string> text = new((ref i) => i.ReadString(), (ref o, v) => o.WriteString(v), WireSize.String);
    static readonly FunctionBasedFieldValueProcessor<ByteString> bytes = new((ref i) => i.ReadBytes(), (ref o, v) => o.WriteBytes(v), WireSize.Bytes);

    /// <summary>
    /// The size given here must agree with the processor's: lists use the codec's FixedSize, single
    /// values the processor's CalculateSize.
    /// </summary>
    public static FieldCodec<bool> ForBool(uint tag) => new(tag, boolean, sizeof(bool));

    public static FieldCodec<int> ForInt32(uint tag) => new(tag, int32);

    public static FieldCodec<uint> ForUInt32(uint tag) => new(tag, uint32);

    public static FieldCodec<long> ForInt64(uint tag) => new(tag, int64);

    public static FieldCodec<ulong> ForUInt64(uint tag) => new(tag, uint64);

    public static FieldCodec<int> ForSInt32(uint tag) => new(tag, sInt32);

    public static FieldCodec<long> ForSInt64(uint tag) => new(tag, sInt64);

    public static FieldCodec<uint> ForFixed32(uint tag) => new(tag, fixed32, sizeof(uint));

    public static FieldCodec<ulong> ForFixed64(uint tag) => new(tag, fixed64, sizeof(ulong));

    public static FieldCodec<int> ForSFixed32(uint tag) => new(tag, sFixed32, sizeof(int));

    public static FieldCodec<long> ForSFixed64(uint tag) => new(tag, sFixed64, sizeof(long));

    public static FieldCodec<float> ForFloat(uint tag) => new(tag, single, sizeof(float));

    public static FieldCodec<double> ForDouble(uint tag) => new(tag, real, sizeof(double));

    /// <summary>
    /// Without the explicit default it would be null, and a map entry that comes without this field
    /// would start from null.
    /// </summary>
    public static FieldCodec<string> ForString(uint tag) => new(tag, text, defaultValue: "");

    public static FieldCodec<ByteString> ForBytes(uint tag) => new(tag, bytes);

    /// <summary>
    /// The default is null, so a missing message is left out, while one that is there but empty is
    /// still written.
    /// </summary>
    public static FieldCodec<T> ForMessage<T>(uint tag) where T : class, IMessage<T> => new(tag, FieldMessageProcessor<T>.Default);

    /// <summary>
    /// The default is default(T), so as a single field an inline message equal to it isn't written.
    /// </summary>
    public static FieldCodec<T> ForMessage<T>(uint tag, IMergeWriteProcessor<T> processor) where T : struct => new(tag, FieldValueProcessor<T>.Of(processor));
}
