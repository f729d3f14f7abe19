using System.Collections;
using System.Runtime.CompilerServices;

namespace DAraz.Pool.Collections;

public sealed partial class ZDictionary<TKey, TValue>
{
    public struct Enumerator : IEnumerator<KeyValuePair<TKey, TValue>>
    {
        Cursor cursor;
        KeyValuePair<TKey, TValue> current;

        internal Enumerator(ZDictionary<TKey, TValue> dictionary) => cursor = new(dictionary);

        public readonly KeyValuePair<TKey, TValue> Current => current;

        readonly object IEnumerator.Current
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
            current = found ? new(entry.key, entry.value) : default;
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
