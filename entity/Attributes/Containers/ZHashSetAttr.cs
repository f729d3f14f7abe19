/*
 * Supplies the pooled set that ZContainerAttr keeps as its own.
 */
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

public sealed class ZHashSetAttr<T> : ZContainerAttr<ZHashSet<T>>
{
    protected override ZHashSet<T> Rent() => ZHashSet<T>.Rent();

    protected override void Return(ref ZHashSet<T>? own) => ZHashSet<T>.Return(ref own);

    protected override void Clear(ZHashSet<T> own) => own.Clear();

    protected override void Copy(ZHashSet<T> from, ZHashSet<T> own)
    {
        // Items that only the old set had must go; SetValue has already ruled out that both are
        // the same set.
        own.Clear();
        foreach (var item in from)
            own.Add(item);
    }
}
