/*
 * Holds a message object, a rented one while unset; two values never count as the same.
 */
namespace Zproto;

public sealed class MessageAttr<T> : DecodedAttr<T> where T : class, IMessage<T>
{
    protected override T Initial => T.Rent();

    protected override T Decode(Attr attrPb) => AttrCreator.ParseMessage<T>(attrPb);

    protected override bool IsSame(T a, T b) => false;
}
