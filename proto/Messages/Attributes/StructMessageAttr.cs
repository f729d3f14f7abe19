/*
 * Holds a struct message inline, decoded by the processor it is given; two values never count as
 * the same.
 */
namespace Zproto;

public sealed class StructMessageAttr<T>(IMergeWriteProcessor<T> mergeWriteProcessor) : DecodedAttr<T> where T : struct
{
    protected override T Decode(Attr attrPb) => AttrCreator.ParseMessage(attrPb, mergeWriteProcessor);

    protected override bool IsSame(T a, T b) => false;
}
