/*
 * Decodes a ulong attribute through AttrCreator.ParseUint64 and leaves the comparison to
 * DecodedAttr.
 */
namespace Zproto;

public sealed class UlongAttr : DecodedAttr<ulong>
{
    protected override ulong Decode(Attr attrPb) => AttrCreator.ParseUint64(attrPb);
}
