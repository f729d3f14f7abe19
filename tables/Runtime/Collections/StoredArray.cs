namespace Halvor.Table;

/// <summary>Base of the arrays that lie in a table file.</summary>
public abstract class StoredArray<T> : TableArray<T>
{
    int length;

    public sealed override int Length => length;

    public sealed override T this[int x]
    {
        get => (uint)x < (uint)length ? GetValue(x) : Missing;
        set { }
    }

    /// <summary>What an index outside the array reads as.</summary>
    protected virtual T Missing => default!;

    protected abstract T GetValue(int x);

    public override void Initialize(ReadProxy proxy, int len, ReadOnlySpan<byte> span)
    {
        Proxy = new(proxy.Loader!, span);
        length = len;
    }
}
