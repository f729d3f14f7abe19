/*
 * Serves rows that derived classes decode in GetValue from the bytes handed to Initialize; until
 * then Length is 0 and loops visit nothing.
 */
using System.Collections;

namespace Halvor.Table;

/// <summary>A read-only array of arrays in a table file. Reading a row again gives the same object.</summary>
public class TwoDArray<TRow, TElement> : ITablePooled, IEnumerable where TRow : TableArray<TElement>
{
    protected ReadProxy Proxy { get; private set; }

    public int Length { get; private set; }

    public TRow this[int x] => GetValue(x);

    protected virtual TRow GetValue(int x) => throw new NotImplementedException();

    public void Initialize(ReadProxy proxy, int len, ReadOnlySpan<byte> span)
    {
        // The new proxy covers just the elements, so row offsets count from the first element.
        Proxy = new(proxy.Loader!, span);
        Length = len;
    }

    /// <summary>
    /// Rows are compared by reference, so another array with equal contents is not found.
    /// </summary>
    public bool Contains(TRow v)
    {
        for (var i = 0; i < Length; i++)
            if (this[i] == v)
                return true;
        return false;
    }

    public void Clear() { }

    public IEnumerator<TRow> GetEnumerator()
    {
        for (var i = 0; i < Length; i++)
            yield return this[i];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
