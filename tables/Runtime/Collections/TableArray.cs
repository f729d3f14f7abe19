using System.Collections;

namespace Halvor.Table;

/// <summary>A read-only array that decodes each element from the table file when it is asked for. This base is empty.</summary>
public class TableArray<T> : ITablePooled, IEnumerable<T>
{
    protected ReadProxy Proxy { get; set; }

    public virtual int Length => 0;

    /// <summary>Element x; a default value outside the array. Only writable arrays keep what is set.</summary>
    public virtual T this[int x]
    {
        get => default!;
        set { }
    }

    public virtual bool Contains(T v)
    {
        for (var i = 0; i < Length; i++)
            if (EqualityComparer<T>.Default.Equals(this[i], v))
                return true;
        return false;
    }

    public virtual void Initialize(ReadProxy proxy, int len, ReadOnlySpan<byte> span) { }

    public Enumerator GetEnumerator() => new(this);
    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public struct Enumerator(TableArray<T> array) : IEnumerator<T>
    {
        int index = -1;

        public readonly T Current => array[index];
        readonly object? IEnumerator.Current => Current;
        public bool MoveNext() => ++index < array.Length;
        public void Reset() => index = -1;
        public readonly void Dispose() { }
    }
}
