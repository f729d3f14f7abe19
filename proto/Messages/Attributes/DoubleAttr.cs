/*
 * Decodes a double attribute; a difference above double.Epsilon, the smallest positive double,
 * counts as a change.
 */
namespace Zproto;

public sealed class DoubleAttr : DecodedAttr<double>
{
    protected override double Decode(Attr attrPb) => AttrCreator.ParseDouble(attrPb);

    protected override bool IsSame(double a, double b) => Math.Abs(a - b) <= double.Epsilon;
}
