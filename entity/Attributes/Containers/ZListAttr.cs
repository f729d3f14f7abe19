/*
 * Supplies the pooled list that ZContainerAttr keeps as its own.
 */
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

public sealed class ZListAttr<T> : ZContainerAttr<ZList<T>>
{
    protected override ZList<T> Rent() => ZList<T>.Rent();

    protected override void Return(ref ZList<T>? own) => ZList<T>.Return(ref own);

    protected override void Clear(ZList<T> own) => own.Clear();

    protected override void Copy(ZList<T> from, ZList<T> own)
    {
        // Emptied first, so the result has the source's items and order, with nothing old in
        // front.
        own.Clear();
        ZListUtils.AddRange(own, from);
    }
}
