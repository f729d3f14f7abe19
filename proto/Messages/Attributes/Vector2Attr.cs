/*
 * Decodes a two-component vector; two are the same when their squared distance is below
 * AttrCreator.SameVector.
 */
namespace Zproto;

public sealed class Vector2Attr : DecodedAttr<Vector2>
{
    protected override Vector2 Decode(Attr attrPb) => AttrCreator.ParseMessage(attrPb, Vector2Processor.Default);

    protected override bool IsSame(Vector2 a, Vector2 b) =>
        (a.X - b.X) * (a.X - b.X) + (a.Y - b.Y) * (a.Y - b.Y) < AttrCreator.SameVector;
}
