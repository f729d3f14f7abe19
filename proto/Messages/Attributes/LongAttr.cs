/*
 * Decodes a long attribute through AttrCreator.ParseInt64 and leaves the comparison to
 * DecodedAttr.
 */
namespace Zproto;

public sealed class LongAttr : DecodedAttr<long>
{
    protected override long Decode(Attr attrPb) => AttrCreator.ParseInt64(attrPb);
}
