/*
 * Holds a list attribute, a rented list while unset, and decodes it with the codec of its element
 * type.
 */
namespace Zproto;

public sealed class RepeatedAttr<T> : DecodedAttr<RepeatedField<T>>
{
    // Lists that only the client uses have none.
    static readonly FieldCodec<T>? fieldCodec_ = AttrCreator.ElementCodec<T>();

    protected override RepeatedField<T> Initial => RepeatedField<T>.Rent();

    /// <summary>
    /// A type without an element codec can still be held and set; only decoding a record throws.
    /// </summary>
    protected override RepeatedField<T> Decode(Attr attrPb) =>
        AttrCreator.ParseRepeated(attrPb, fieldCodec_ ?? throw new InvalidOperationException("fieldCodec is not initialized"));

    protected override bool IsSame(RepeatedField<T> a, RepeatedField<T> b) => false;
}
