/*
 * Decodes a uint attribute through AttrCreator.ParseUint32 and leaves the comparison to
 * DecodedAttr.
 */
namespace Zproto;

public sealed class UintAttr : DecodedAttr<uint>
{
    protected override uint Decode(Attr attrPb) => AttrCreator.ParseUint32(attrPb);
}
