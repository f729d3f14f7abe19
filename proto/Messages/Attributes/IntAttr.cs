/*
 * Decodes an int attribute through AttrCreator.ParseInt32 and leaves the comparison to
 * DecodedAttr.
 */
namespace Zproto;

public sealed class IntAttr : DecodedAttr<int>
{
    protected override int Decode(Attr attrPb) => AttrCreator.ParseInt32(attrPb);
}
