namespace Zproto;

/// <summary>An attribute that holds a whole map. No server sends one, unless somebody sets a codec for its type.</summary>
public class MapFieldAttr<K, V> : DecodedAttr<MapField<K, V>> where K : notnull
{
    public static MapField<K, V>.Codec? FieldCodec { get; set; }

    protected override MapField<K, V> Initial => MapField<K, V>.Rent();

    protected override MapField<K, V> Decode(Attr attrPb) =>
        AttrCreator.ParseMapField(attrPb, FieldCodec ?? throw new InvalidOperationException("fieldCodec is not initialized"));

    protected override bool IsSame(MapField<K, V> a, MapField<K, V> b) => false;
}
