/*
 * Stores its elements as the keys of a NativeTable and ignores the values. Add looks an element up
 * before inserting it, which keeps it unique, and ParallelWriter does the same under the table's
 * guard.
 */
namespace VeltEngine;

/// <summary>A set outside the managed heap. Copies share it; dispose one copy only.</summary>
public struct NativeHashSet<T> : IDisposable where T : unmanaged, IEquatable<T>
{
    /// <summary>
    /// The table requires a value type; even this empty one takes a byte.
    /// </summary>
    struct Nothing;

    NativeTable<T, Nothing> table;

    public NativeHashSet(int capacity, Allocator a) => table = new(capacity, a);

    public readonly int Count => table.Count;
    public readonly bool IsCreated => table.IsCreated;

    /// <summary>False when it is there already.</summary>
    public readonly bool Add(T v)
    {
        if (table.Find(v) >= 0)
            return false;
        table.Insert(v, default);
        return true;
    }

    public readonly bool Contains(T v) => table.Find(v) >= 0;
    public readonly bool Remove(T v) => table.Remove(v);
    public readonly void Clear() => table.Clear();

    public readonly NativeArray<T> ToArray(Allocator a)
    {
        var all = new NativeArray<T>(Count, a);
        // Free entries between used ones are skipped, so the result has no gaps and follows the
        // order of the entries.
        for (int i = 0, n = 0; i < table.Used; i++)
            if (!table[i].IsFree)
                all[n++] = table[i].Key;
        return all;
    }

    public readonly ParallelWriter AsParallel() => new(this);
    public void Dispose() => table.Dispose();

    public readonly struct ParallelWriter(NativeHashSet<T> set)
    {
        public bool Add(T v)
        {
            // With the guard held over lookup and insertion, only one of several threads adding
            // the same element gets true.
            NativeHeap.Enter(ref set.table.Guard);
            var added = set.Add(v);
            NativeHeap.Leave(ref set.table.Guard);
            return added;
        }
    }
}
