using DAraz;

namespace Zproto;

/// <summary>Makes the holders of the servers' attributes and decodes their raw bytes. Empty bytes are the default value.</summary>
public static partial class AttrCreator
{
    /// <summary>Square of the distance below which two vectors count as one.</summary>
    internal const float SameVector = 1e-5f * 1e-5f;

    /// <summary>How the elements of a list, or the keys or values of a map, are encoded; null for types that no server sends so.</summary>
    internal static FieldCodec<T>? ElementCodec<T>() => elementCodecs.GetValueOrDefault(typeof(T)) as FieldCodec<T>;

    public static bool ParseBool(Attr attrPb) => Input(attrPb.RawData, out var input) && input.ReadUInt32() != 0;

    public static int ParseInt32(Attr attrPb) => Input(attrPb.RawData, out var input) ? input.ReadInt32() : 0;

    public static uint ParseUint32(Attr attrPb) => Input(attrPb.RawData, out var input) ? input.ReadUInt32() : 0;

    public static long ParseInt64(Attr attrPb) => Input(attrPb.RawData, out var input) ? input.ReadInt64() : 0;

    public static ulong ParseUint64(Attr attrPb) => Input(attrPb.RawData, out var input) ? input.ReadUInt64() : 0;

    /// <summary>Numbers with a fraction travel as hundredths.</summary>
    public static float ParseFloat(Attr attrPb) => ParseInt32(attrPb) * 0.01f;

    public static double ParseDouble(Attr attrPb) => Input(attrPb.RawData, out var input) ? input.ReadDouble() : 0;

    public static string ParseString(Attr attrPb) => Input(attrPb.RawData, out var input) ? SharedTexts.Decode(input.ReadText()) : "";

    public static ByteString ParseBytes(Attr attrPb)
    {
        Input(attrPb.RawData, out var input);
        return input.ReadBytes();
    }

    public static T ParseMessage<T>(Attr attrPb) where T : class, IMessage<T> => Body<T>(attrPb.RawData);

    public static T ParseMessage<T>(Attr attrPb, IMergeWriteProcessor<T> processor) where T : struct
    {
        var value = default(T);
        if (Input(attrPb.RawData, out var input))
            processor.InternalMergeFrom(ref input, ref value);
        return value;
    }

    /// <summary>Reads the elements that follow each other under the first tag, whatever its number.</summary>
    public static RepeatedField<T> ParseRepeated<T>(Attr attrPb, FieldCodec<T> codec)
    {
        var list = RepeatedField<T>.Rent();
        if (Input(attrPb.RawData, out var input) && input.ReadTag() != 0)
            list.AddEntriesFrom(ref input, codec);
        return list;
    }

    public static MapField<K, V> ParseMapField<K, V>(Attr attrPb, MapField<K, V>.Codec codec) where K : notnull
    {
        var map = MapField<K, V>.Rent();
        if (Input(attrPb.RawData, out var input) && input.ReadTag() != 0)
            map.AddEntriesFrom(ref input, codec);
        return map;
    }

    public static TKey ParseMapKey<TKey>(MapAttrValue value, FieldCodec<TKey> keyCodec) => Bare(value.Key, keyCodec);

    /// <summary>One change of a map attribute; whether it removes the key is the caller's to see.</summary>
    public static KeyValuePair<TKey, TValue> ParseMapAttr<TKey, TValue>(MapAttrValue value, FieldCodec<TKey> keyCodec, FieldCodec<TValue> valueCodec) =>
        new(Bare(value.Key, keyCodec), Bare(value.Value, valueCodec));

    /// <summary>The same for maps of messages, which travel without a length. A change without a value has null.</summary>
    public static KeyValuePair<TKey, TValue?> ParseMapStructAttr<TKey, TValue>(MapAttrValue value, FieldCodec<TKey> keyCodec)
        where TValue : class, IMessage<TValue> =>
        new(Bare(value.Key, keyCodec), value.Value.IsEmpty ? null : Body<TValue>(value.Value));

    static T Bare<T>(ByteString bytes, FieldCodec<T> codec) => Input(bytes, out var input) ? codec.Read(ref input) : default!;

    static T Body<T>(ByteString bytes) where T : class, IMessage<T>
    {
        var message = T.Rent();
        message.MergeFrom(bytes.Span);
        return message;
    }

    static bool Input(ByteString bytes, out ParseContext input)
    {
        input = new(bytes.Span);
        return !bytes.IsEmpty;
    }
}
