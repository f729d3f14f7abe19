/*
 * Walks a table's keys by asking its cursor for the next entry in use and copying that entry's
 * key. The cursor fails once the table's version differs from the one it noted at the start.
 */
using System.Collections;
using System.Runtime.CompilerServices;

namespace DAraz.Pool.Collections;

public abstract partial class HashTable<TKey, TValue>
{
    /// <summary>The way through the items of a set or the keys of a dictionary.</summary>
    public struct KeyEnumerator : IEnumerator<TKey>
    {
        Cursor cursor;
        TKey? current;

        internal KeyEnumerator(HashTable<TKey, TValue> table) => cursor = new(table);

        public readonly TKey Current => current!;

        readonly object? IEnumerator.Current
        {
            get
            {
                cursor.CheckCurrent();
                return current;
            }
        }

        public bool MoveNext()
        {
            ref var entry = ref cursor.Next();
            var found = !Unsafe.IsNullRef(ref entry);
            // The test has to come first, because reading the key through a null reference would
            // throw.
            current = found ? entry.key : default;
            return found;
        }

        public void Reset()
        {
            cursor.Reset();
            current = default;
        }

        public readonly void Dispose() { }
    }
}
