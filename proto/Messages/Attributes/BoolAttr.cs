/*
 * Decodes a bool attribute: any number but 0 is true, empty bytes are false.
 */
namespace Zproto;

public sealed class BoolAttr : DecodedAttr<bool>
{
    protected override bool Decode(Attr attrPb) => AttrCreator.ParseBool(attrPb);
}
