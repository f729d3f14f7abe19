using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace DAraz.Pool.Collections;

public sealed partial class ZDictionary<TKey, TValue>
{
    /// <summary>The values of a dictionary, as they are at each call.</summary>
    public sealed class ValueCollection(ZDictionary<TKey, TValue> dictionary) : IReadOnlyCollection<TValue>
    {
        readonly ZDictionary<TKey, TValue> dictionary = dictionary ?? throw new ArgumentNullException();

        public int Count => dictionary.Count;

        public void CopyTo(TValue[] array, int index)
        {
            if (dictionary.recyclePooledObj_)
                throw new NotSupportedException("pooled collecton CANNOT CopyTo");
            CheckRoom(array, index, Count);
            foreach (var value in this)
                array[index++] = value;
        }

        public Enumerator GetEnumerator() => new(dictionary);

        IEnumerator<TValue> IEnumerable<TValue>.GetEnumerator() => GetEnumerator();

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

        public struct Enumerator : IEnumerator<TValue>
        {
            Cursor cursor;
            TValue? current;

            internal Enumerator(ZDictionary<TKey, TValue> dictionary) => cursor = new(dictionary);

            [UnscopedRef]
            public readonly ref readonly TValue Current => ref current!;

            readonly TValue IEnumerator<TValue>.Current => current!;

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
                current = found ? entry.value : default;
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
