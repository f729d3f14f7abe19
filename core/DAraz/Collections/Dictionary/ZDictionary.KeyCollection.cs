using System.Collections;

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

        public KeyEnumerator GetEnumerator() => new(dictionary);

        IEnumerator<TKey> IEnumerable<TKey>.GetEnumerator() => GetEnumerator();

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }
}
