/*
 * Decodes a three-component vector; two are the same when their squared distance, taken without a
 * root, is below AttrCreator.SameVector.
 */
namespace Zproto;

public sealed class Vector3Attr : DecodedAttr<Vector3>
{
    protected override Vector3 Decode(Attr attrPb) => AttrCreator.ParseMessage(attrPb, Vector3Processor.Default);

    protected override bool IsSame(Vector3 a, Vector3 b) =>
        (a.X - b.X) * (a.X - b.X) + (a.Y - b.Y) * (a.Y - b.Y) + (a.Z - b.Z) * (a.Z - b.Z) < AttrCreator.SameVector;
}
