/*
 * Decodes a float attribute; values must lie within float.Epsilon, so be practically equal, to
 * count as the same.
 */
namespace Zproto;

public sealed class FloatAttr : DecodedAttr<float>
{
    protected override float Decode(Attr attrPb) => AttrCreator.ParseFloat(attrPb);

    protected override bool IsSame(float a, float b) => MathF.Abs(a - b) <= float.Epsilon;
}
