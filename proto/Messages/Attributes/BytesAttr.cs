/*
 * Holds bytes and recycles the old ones when others replace them; no two values count as the same,
 * so each record is taken.
 */
namespace Zproto;

public sealed class BytesAttr : DecodedAttr<ByteString>
{
    public override void SetValue(ByteString value)
    {
        var old = Value;
        base.SetValue(value);
        // Spans compare by place and length, not by content, so bytes set again over themselves
        // are not recycled while in use.
        if (old.Span != value.Span)
            ByteString.Recycle(ref old);
    }

    protected override ByteString Decode(Attr attrPb) => AttrCreator.ParseBytes(attrPb);

    protected override bool IsSame(ByteString a, ByteString b) => false;
}
