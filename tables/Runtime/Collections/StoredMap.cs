/*
 * Finds values by position in fixed-size pairs and leaves their decoding to Read.
 */
namespace Halvor.Table;

/// <summary>Base of the maps that lie in a table file.</summary>
public abstract class StoredMap<T> : KVIntT<T>
{
    protected const int KeySize = sizeof(int);

    public sealed override T this[int x] => GetValue(x);

    /// <summary>
    /// The value follows its key: with a Size of 8, pair 2 is read at 2 * 8 + 4 = 20.
    /// </summary>
    public sealed override T GetValue(int i) => (uint)i < (uint)Count ? Read(i * Size + KeySize) : Missing;

    /// <summary>
    /// Serves positions outside the map only; TryGetValue gives the type's default for an unknown
    /// key.
    /// </summary>
    protected virtual T Missing => default!;

    protected abstract T Read(int offset);

    public override void Initialize(ReadProxy proxy, int len, ReadOnlySpan<byte> span)
    {
        Proxy = new(proxy.Loader!, span);
        Count = len;
    }
}
