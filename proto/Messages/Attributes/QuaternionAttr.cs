/*
 * Decodes a rotation from a four-component vector message and compares rotations by their dot
 * product.
 */
namespace Zproto;

public sealed class QuaternionAttr : DecodedAttr<Quaternion>
{
    /// <summary>
    /// For unit quaternions this means about 0.16 degrees of rotation between the two.
    /// </summary>
    const float SameRotation = 0.999999f;

    protected override Quaternion Decode(Attr attrPb)
    {
        var v = AttrCreator.ParseMessage(attrPb, Vector4Processor.Default);
        return new(v.X, v.Y, v.Z, v.W);
    }

    protected override bool IsSame(Quaternion a, Quaternion b) => Quaternion.Dot(a, b) > SameRotation;
}
