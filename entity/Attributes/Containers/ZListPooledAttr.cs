using DAraz.Pool.Collections;

namespace Orvex.ZGame;

/// <summary>A list that owns its elements: those that a write leaves out go back to their pool.</summary>
public sealed class ZListPooledAttr<T> : ZContainerAttr<ZList<T>>
{
    protected override ZList<T> Rent() => ZList<T>.Rent(recyclePooledObj: true);

    protected override void Return(ref ZList<T>? own) => ZList<T>.Return(ref own);

    protected override void Clear(ZList<T> own) => own.Clear();

    protected override void Copy(ZList<T> from, ZList<T> own)
    {
        for (var i = own.Count - 1; i >= 0; i--)
            if (!from.Contains(own[i]))
                own.RemoveAt(i);
        for (var i = 0; i < from.Count; i++)
            if (i < own.Count)
                own[i] = from[i];
            else
                own.Add(from[i]);
    }
}
