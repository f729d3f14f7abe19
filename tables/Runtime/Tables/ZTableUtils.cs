/*
 * Turns int and long keys into the 64-bit form in which the row dictionaries hold them, and back.
 * KeyCollection shows the keys of such a dictionary as a read-only collection of the caller's key
 * type. It copies nothing: lookups convert the key on the way in, and KeyEnumerator converts each
 * one on the way out.
 */
using System.Collections;
using System.Runtime.CompilerServices;

namespace Halvor.Table;

/// <summary>Keys of 32 and 64 bits: a table stores them all in 64.</summary>
public static class ZTableUtils
{
    /// <summary>
    /// The type test is exact, so uint and enums throw too. An int keeps its sign when widened: -1
    /// becomes -1L.
    /// </summary>
    public static long ConvertToLong<TKey>(TKey key) =>
        typeof(TKey) == typeof(int) ? Unsafe.BitCast<TKey, int>(key)
        : typeof(TKey) == typeof(long) ? Unsafe.BitCast<TKey, long>(key)
        : throw new InvalidCastException();

    /// <summary>
    /// Narrowing undoes ConvertToLong for int keys. Composite keys need long as TKey, because an
    /// int has no room for their upper half.
    /// </summary>
    public static TKey ConvertToKey<TKey>(long key) =>
        typeof(TKey) == typeof(int) ? Unsafe.BitCast<int, TKey>((int)key)
        : typeof(TKey) == typeof(long) ? Unsafe.BitCast<long, TKey>(key)
        : throw new InvalidCastException();

    /// <summary>The key of two ids. A negative second id fills the upper half too and hides the first.</summary>
    public static long CompositeKey(int a, int b) => (long)a << 32 | (long)(ulong)(long)b;

    public readonly struct KeyCollection<TKey>(Dictionary<long, TableRow> rows) : ICollection<TKey>
    {
        public int Count => rows.Count;
        public bool IsReadOnly => true;
        public bool Contains(TKey item) => rows.ContainsKey(ConvertToLong(item));

        /// <summary>Copies as many keys as the array has room for.</summary>
        public void CopyTo(TKey[] array, int arrayIndex)
        {
            foreach (var key in this)
            {
                // A full array ends the copy without an exception: three keys copied from index 2
                // into an array of four fill slots 2 and 3.
                if (arrayIndex >= array.Length)
                    break;
                array[arrayIndex++] = key;
            }
        }

        public void Add(TKey item) => throw new NotImplementedException();
        public void Clear() => throw new NotImplementedException();
        public bool Remove(TKey item) => throw new NotImplementedException();

        public KeyEnumerator<TKey> GetEnumerator() => new(rows);
        IEnumerator<TKey> IEnumerable<TKey>.GetEnumerator() => GetEnumerator();
        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }

    public struct KeyEnumerator<TKey>(Dictionary<long, TableRow> rows) : IEnumerator<TKey>
    {
        /// <summary>
        /// Must not become readonly: MoveNext would then advance a copy, and the enumeration would
        /// stay where it is.
        /// </summary>
        Dictionary<long, TableRow>.Enumerator cursor = rows.GetEnumerator();

        public readonly TKey Current => ConvertToKey<TKey>(cursor.Current.Key);
        readonly object? IEnumerator.Current => Current;
        public bool MoveNext() => cursor.MoveNext();
        public void Reset() => cursor = rows.GetEnumerator();
        public readonly void Dispose() { }
    }
}
