/*
 * Stores each pair as its own entry in a NativeTable, inserting without a lookup so that a key may
 * repeat. Reading a key starts at the entry Find gives and goes on with FindNext until a negative
 * index comes. CountOf does this at once, while ValuesOf returns a sequence whose enumerator does
 * it step by step. Only ParallelWriter locks around adding.
 */
using System.Collections;

namespace VeltEngine;

/// <summary>A map with several values for a key, in no fixed order, outside the managed heap. Copies share it; dispose one copy only.</summary>
public struct NativeMultiHashMap<K, V> : IDisposable where K : unmanaged, IEquatable<K> where V : unmanaged
{
    NativeTable<K, V> table;

    public NativeMultiHashMap(int capacity, Allocator a) => table = new(capacity, a);

    /// <summary>Of all values.</summary>
    public readonly int Count => table.Count;
    public readonly bool IsCreated => table.IsCreated;

    /// <summary>
    /// Equal pairs are not merged: adding the same key and value twice makes two entries.
    /// </summary>
    public readonly void Add(K k, V v) => table.Insert(k, v);

    /// <summary>
    /// Walks all entries of the key, so the time grows with their number; an unknown key gives 0.
    /// </summary>
    public readonly int CountOf(K k)
    {
        var count = 0;
        for (var entry = table.Find(k); entry >= 0; entry = table.FindNext(entry, k))
            count++;
        return count;
    }

    /// <summary>
    /// Nothing is looked up until a loop starts, and each loop searches anew.
    /// </summary>
    public readonly ValueSequence ValuesOf(K k) => new(table, k);

    /// <summary>Removes all values of the key.</summary>
    public readonly void Remove(K k) => table.Remove(k);
    public readonly void Clear() => table.Clear();
    public readonly ParallelWriter AsParallel() => new(this);
    public void Dispose() => table.Dispose();

    public readonly struct ParallelWriter(NativeMultiHashMap<K, V> map)
    {
        public void Add(K k, V v)
        {
            // Add on the map itself doesn't take the guard, so it must not run beside a writer.
            NativeHeap.Enter(ref map.table.Guard);
            map.Add(k, v);
            NativeHeap.Leave(ref map.table.Guard);
        }
    }

    /// <summary>A loop over it allocates nothing.</summary>
    public readonly struct ValueSequence : IEnumerable<V>
    {
        readonly NativeTable<K, V> table;
        readonly K key;

        internal ValueSequence(NativeTable<K, V> table, K key) => (this.table, this.key) = (table, key);

        public Enumerator GetEnumerator() => new(table, key);
        IEnumerator<V> IEnumerable<V>.GetEnumerator() => GetEnumerator();
        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }

    public struct Enumerator : IEnumerator<V>
    {
        /// <summary>
        /// Differs from -1, which marks the end, so that MoveNext can tell a fresh enumerator from
        /// a finished one.
        /// </summary>
        const int Before = -2;

        readonly NativeTable<K, V> table;
        readonly K key;
        int entry = Before;

        internal Enumerator(NativeTable<K, V> table, K key) => (this.table, this.key) = (table, key);

        /// <summary>
        /// Valid only after MoveNext returned true; before and after the loop, entry is negative.
        /// </summary>
        public readonly V Current => table[entry].Value;
        readonly object IEnumerator.Current => Current;

        public bool MoveNext()
        {
            // For values at entries 3 and 7, entry runs -2, 3, 7, -1. It then stays at -1, so
            // further calls return false and FindNext never starts from an invalid entry.
            if (entry != -1)
                entry = entry == Before ? table.Find(key) : table.FindNext(entry, key);
            return entry >= 0;
        }

        public void Reset() => entry = Before;
        public readonly void Dispose() { }
    }
}
