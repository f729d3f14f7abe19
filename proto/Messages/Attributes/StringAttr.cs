/*
 * Decodes a string attribute through AttrCreator.ParseString and leaves the comparison to
 * DecodedAttr.
 */
namespace Zproto;

public sealed class StringAttr : DecodedAttr<string>
{
    protected override string Initial => "";

    protected override string Decode(Attr attrPb) => AttrCreator.ParseString(attrPb);
}
