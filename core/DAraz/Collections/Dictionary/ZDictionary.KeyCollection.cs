using System.Collections;
using System.Runtime.CompilerServices;

namespace DAraz.Pool.Collections;

public sealed partial class ZDictionary<TKey, TValue>
{
    /// <summary>The keys of a dictionary, as they are at each call.</summary>
    public sealed class KeyCollection(ZDictionary<TKey, TValue> dictionary) : IReadOnlyCollection<TKey>
    {
        readonly ZDictionary<TKey, TValue> dictionary = dictionary ?? throw new ArgumentNullException();

        public int Count => dictionary.Count;

        public void CopyTo(TKey[] array, int index)
        {
            CheckRoom(array, index, Count);
            foreach (var key in this)
                array[index++] = key;
        }

        public Enumerator GetEnumerator() => new(dictionary);

        IEnumerator<TKey> IEnumerable<TKey>.GetEnumerator() => GetEnumerator();

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

        public struct Enumerator : IEnumerator<TKey>
        {
            Cursor cursor;
            TKey? current;

            internal Enumerator(ZDictionary<TKey, TValue> dictionary) => cursor = new(dictionary);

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
}
