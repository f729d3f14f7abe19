/*
 * Keeps one value for each key in a NativeTable, which finds entries by key and gives a negative
 * index when there is none. Adding and setting look the key up first and insert only if it is
 * absent. Entries can also be walked by index up to Used, skipping free ones, which is how keys
 * and values are copied out. ParallelWriter wraps TryAdd in the table's guard.
 */
namespace VeltEngine;

/// <summary>A map outside the managed heap. Copies share it; dispose one copy only.</summary>
public struct NativeHashMap<K, V> : IDisposable where K : unmanaged, IEquatable<K> where V : unmanaged
{
    NativeTable<K, V> table;

    public NativeHashMap(int capacity, Allocator a) => table = new(capacity, a);

    public readonly int Count => table.Count;
    public readonly bool IsCreated => table.IsCreated;

    public readonly V this[K k]
    {
        get => TryGetValue(k, out var v) ? v : throw new KeyNotFoundException($"No entry for {k}.");
        set
        {
            // An existing entry is overwritten in place, so setting a key twice leaves Count
            // unchanged.
            if (table.Find(k) is var entry and >= 0)
                table[entry].Value = value;
            else
                table.Insert(k, value);
        }
    }

    public readonly void Add(K k, V v)
    {
        if (!TryAdd(k, v))
            throw new ArgumentException($"There is an entry for {k} already.");
    }

    public readonly bool TryAdd(K k, V v)
    {
        // This lookup is what keeps keys unique: NativeMultiHashMap uses the same Insert to store
        // further values for a key.
        if (table.Find(k) >= 0)
            return false;
        table.Insert(k, v);
        return true;
    }

    public readonly bool TryGetValue(K k, out V v)
    {
        var entry = table.Find(k);
        v = entry >= 0 ? table[entry].Value : default;
        return entry >= 0;
    }

    public readonly bool ContainsKey(K k) => table.Find(k) >= 0;
    public readonly bool Remove(K k) => table.Remove(k);
    public readonly void Clear() => table.Clear();

    /// <summary>In the same order as <see cref="GetValues"/>.</summary>
    public readonly NativeArray<K> GetKeys(Allocator a)
    {
        var keys = new NativeArray<K>(Count, a);
        // i runs over entries and n over results: with Used 5 and entries 1 and 3 free, entries 0,
        // 2 and 4 land at 0, 1 and 2.
        for (int i = 0, n = 0; i < table.Used; i++)
            if (!table[i].IsFree)
                keys[n++] = table[i].Key;
        return keys;
    }

    public readonly NativeArray<V> GetValues(Allocator a)
    {
        var values = new NativeArray<V>(Count, a);
        for (int i = 0, n = 0; i < table.Used; i++)
            if (!table[i].IsFree)
                values[n++] = table[i].Value;
        return values;
    }

    public readonly ParallelWriter AsParallel() => new(this);
    public void Dispose() => table.Dispose();

    public readonly struct ParallelWriter(NativeHashMap<K, V> map)
    {
        public bool TryAdd(K k, V v)
        {
            // Lookup and insertion must be one step, or two threads could both miss the key and
            // insert it twice. TryAdd on the map itself doesn't take the guard, so it must not run
            // beside a writer.
            NativeHeap.Enter(ref map.table.Guard);
            var added = map.TryAdd(k, v);
            NativeHeap.Leave(ref map.table.Guard);
            return added;
        }
    }
}
