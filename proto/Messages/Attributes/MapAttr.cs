namespace Zproto;

/// <summary>The codecs of the keys and values that come with changes of a map attribute.</summary>
public static class MapAttr<TKey, TValue>
{
    public static readonly FieldCodec<TKey> KeyFieldCodec = AttrCreator.ElementCodec<TKey>()!;
    public static readonly FieldCodec<TValue> ValueFieldCodec = AttrCreator.ElementCodec<TValue>()!;
}
