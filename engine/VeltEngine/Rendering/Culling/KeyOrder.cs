/*
 * Orders the places at which keys were added, with a radix sort from the lowest byte up. Each pass
 * copies the entries into the second array and swaps the two. Add the keys, call Sort, then read
 * item numbers through the indexer; Clear begins the next round and keeps the arrays.
 */
namespace VeltEngine;

/// <summary>Sorts numbers of items by 64-bit keys, byte by byte; equal keys keep their order.</summary>
sealed class KeyOrder
{
    struct Entry
    {
        public ulong Key;
        public int Item;
    }

    Entry[] entries = new Entry[256], other = new Entry[256];
    int count;

    public int Count => count;
    public int this[int place] => entries[place].Item;

    public void Clear() => count = 0;

    public void Add(ulong key)
    {
        if (count == entries.Length)
        {
            // Both arrays keep the same length, because SortByte swaps them.
            Array.Resize(ref entries, count * 2);
            other = new Entry[entries.Length];
        }
        entries[count] = new Entry { Key = key, Item = count };
        count++;
    }

    public void Sort()
    {
        // Keys 0x0100 and 0x0200 give all = 0 and any = 0x0300, so only the byte at shift 8 is
        // sorted.
        ulong all = ulong.MaxValue, any = 0;
        foreach (ref readonly var entry in entries.AsSpan(0, count))
            (all, any) = (all & entry.Key, any | entry.Key);
        // A byte that all keys share puts nothing in order.
        for (var shift = 0; shift < 64; shift += 8)
            if ((((all ^ any) >> shift) & 0xFF) != 0)
                SortByte(shift);
    }

    void SortByte(int shift)
    {
        // Counts go one slot up, so that the sums turn starts[b] into the number of entries with a
        // smaller byte.
        Span<int> starts = stackalloc int[257];
        starts.Clear();
        foreach (ref readonly var entry in entries.AsSpan(0, count))
            starts[(int)((entry.Key >> shift) & 0xFF) + 1]++;
        for (var i = 1; i < 256; i++)
            starts[i] += starts[i - 1];
        foreach (ref readonly var entry in entries.AsSpan(0, count))
            other[starts[(int)((entry.Key >> shift) & 0xFF)]++] = entry;
        (entries, other) = (other, entries);
    }
}
