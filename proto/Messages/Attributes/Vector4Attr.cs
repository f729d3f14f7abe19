/*
 * Decodes a four-component vector; two are the same when the squares of their four differences add
 * up to less than AttrCreator.SameVector.
 */
namespace Zproto;

public sealed class Vector4Attr : DecodedAttr<Vector4>
{
    protected override Vector4 Decode(Attr attrPb) => AttrCreator.ParseMessage(attrPb, Vector4Processor.Default);

    protected override bool IsSame(Vector4 a, Vector4 b) =>
        (a.X - b.X) * (a.X - b.X) + (a.Y - b.Y) * (a.Y - b.Y) + (a.Z - b.Z) * (a.Z - b.Z) + (a.W - b.W) * (a.W - b.W) < AttrCreator.SameVector;
}
