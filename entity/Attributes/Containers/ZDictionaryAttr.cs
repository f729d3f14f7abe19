/*
 * Supplies the pooled dictionary that ZContainerAttr keeps as its own.
 */
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

public sealed class ZDictionaryAttr<TK, TV> : ZContainerAttr<ZDictionary<TK, TV>> where TK : notnull
{
    protected override ZDictionary<TK, TV> Rent() => ZDictionary<TK, TV>.Rent();

    protected override void Return(ref ZDictionary<TK, TV>? own) => ZDictionary<TK, TV>.Return(ref own);

    protected override void Clear(ZDictionary<TK, TV> own) => own.Clear();

    protected override void Copy(ZDictionary<TK, TV> from, ZDictionary<TK, TV> own)
    {
        // Clearing first drops keys the source lacks. The base class does not call this with one
        // and the same dictionary, which would be emptied before it was read.
        own.Clear();
        foreach (var (key, value) in from)
            own.Add(key, value);
    }
}
