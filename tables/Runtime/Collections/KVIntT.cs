using System.Collections;

namespace Halvor.Table;

/// <summary>A read-only map with int keys in a table file: pairs in file order, where of equal keys the first one is found.</summary>
public class KVIntT<T> : ITablePooled, IEnumerable<(int Key, T Value)>
{
    public ReadProxy Proxy { get; set; }
    public int Count;

    /// <summary>Bytes of a pair.</summary>
    protected virtual int Size => 8;

    /// <summary>The value at a position, not of a key.</summary>
    public virtual T this[int x] => default!;

    public virtual T GetValue(int i) => default!;

    public int GetKey(int i) => (uint)i < (uint)Count ? Proxy.ReadInt32(i * Size) : 0;

    public virtual void Initialize(ReadProxy proxy, int len, ReadOnlySpan<byte> span) { }

    public bool TryGetValue(int key, out T ret)
    {
        for (var i = 0; i < Count; i++)
        {
            if (GetKey(i) != key)
                continue;
            ret = this[i];
            return true;
        }
        ret = default!;
        return false;
    }

    public IEnumerator<(int Key, T Value)> GetEnumerator()
    {
        for (var i = 0; i < Count; i++)
            yield return (GetKey(i), this[i]);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
