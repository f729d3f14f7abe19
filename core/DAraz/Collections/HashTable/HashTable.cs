using System.Runtime.CompilerServices;

namespace DAraz.Pool.Collections;

/// <summary>
/// The table under the pooled dictionary and the pooled set. Entries keep their places, which are taken in order,
/// freed ones first, the latest of them before the others. That order is the one of enumeration.
/// </summary>
public abstract partial class HashTable<TKey, TValue>
{
    internal struct Entry
    {
        public int hashCode;    // never negative, but -1 when the place is free
        public int next;        // of the same chain or of the free places, -1 at the end
        public TKey key;
        public TValue value;
    }

    // Both rented, and usually longer than the table. A bucket holds the first index of its chain plus 1.
    internal int[]? buckets_;
    internal Entry[]? entries_;
    internal int bucketsLen_;
    internal int count_;
    internal int version_;
    internal int freeList_;
    internal int freeCount_;
    ulong divider;

    // Null for the default equality of a value type, which the compiler can then inline.
    internal IEqualityComparer<TKey>? comparer_;

    private protected HashTable() { }

    public int Count => count_ - freeCount_;

    internal void Initialize(int capacity)
    {
        SetSize(HashHelpers.GetPrime(capacity));
        buckets_ = ZArrayPool<int>.Shared.Rent(bucketsLen_, true);
        entries_ = ZArrayPool<Entry>.Shared.Rent(bucketsLen_);
        freeList_ = -1;
    }

    void SetSize(int size)
    {
        bucketsLen_ = size;
        divider = HashHelpers.GetDivider(size);
    }

    internal int FindEntry(TKey key)
    {
        if (buckets_ == null)
            return -1;
        var entries = entries_!;
        var comparer = comparer_;
        var hashCode = GetHashCode(comparer, key);
        var i = GetBucket(hashCode) - 1;
        while ((uint)i < (uint)entries.Length)
        {
            ref var entry = ref entries[i];
            if (entry.hashCode == hashCode && AreEqual(comparer, entry.key, key))
                return i;
            i = entry.next;
        }
        return -1;
    }

    /// <summary>The value of the key, whose entry is made if there is none. The caller then stores the value.</summary>
    internal ref TValue FindOrAdd(TKey key, out bool exists)
    {
        if (buckets_ == null)
            Initialize(0);
        var entries = entries_!;
        var comparer = comparer_;
        var hashCode = GetHashCode(comparer, key);
        ref var bucket = ref GetBucket(hashCode);
        var i = bucket - 1;
        while ((uint)i < (uint)entries.Length)
        {
            ref var entry = ref entries[i];
            if (entry.hashCode == hashCode && AreEqual(comparer, entry.key, key))
            {
                exists = true;
                return ref entry.value;
            }
            i = entry.next;
        }

        int index;
        if (freeCount_ > 0)
        {
            index = freeList_;
            freeList_ = entries[index].next;
            freeCount_--;
        }
        else
        {
            if (count_ == bucketsLen_)
            {
                Resize(HashHelpers.ExpandPrime(count_));
                entries = entries_!;
                bucket = ref GetBucket(hashCode);
            }
            index = count_++;
        }
        ref var added = ref entries[index];
        added.hashCode = hashCode;
        added.next = bucket - 1;
        added.key = key;
        bucket = index + 1;
        version_++;
        exists = false;
        return ref added.value;
    }

    /// <summary>Removes the key and hands out its value.</summary>
    internal bool Take(TKey key, out TValue value)
    {
        if (buckets_ != null)
        {
            var entries = entries_!;
            var comparer = comparer_;
            var hashCode = GetHashCode(comparer, key);
            ref var bucket = ref GetBucket(hashCode);
            var last = -1;
            var i = bucket - 1;
            while ((uint)i < (uint)entries.Length)
            {
                ref var entry = ref entries[i];
                if (entry.hashCode == hashCode && AreEqual(comparer, entry.key, key))
                {
                    if (last < 0)
                        bucket = entry.next + 1;
                    else
                        entries[last].next = entry.next;
                    value = entry.value;
                    entry = new() { hashCode = -1, next = freeList_, key = default!, value = default! };
                    freeList_ = i;
                    freeCount_++;
                    version_++;
                    return true;
                }
                last = i;
                i = entry.next;
            }
        }
        value = default!;
        return false;
    }

    /// <summary>Forgets all entries and keeps the storage.</summary>
    internal void Reset()
    {
        Array.Clear(buckets_!, 0, bucketsLen_);
        Array.Clear(entries_!, 0, count_);
        Restart();
        version_++;
    }

    /// <summary>Lets a table without entries take its places from the first one on again.</summary>
    internal void Restart()
    {
        count_ = freeCount_ = 0;
        freeList_ = -1;
    }

    /// <summary>Moves the entries into arrays of another size and closes the gaps between them.</summary>
    internal void Resize(int size)
    {
        var entries = ZArrayPool<Entry>.Shared.Rent(size);
        var buckets = ZArrayPool<int>.Shared.Rent(size, true);
        var (oldEntries, oldBuckets, oldCount) = (entries_!, buckets_!, count_);
        SetSize(size);
        (entries_, buckets_) = (entries, buckets);
        Restart();
        for (var i = 0; i < oldCount; i++)
        {
            ref var old = ref oldEntries[i];
            if (old.hashCode < 0)
                continue;
            ref var bucket = ref GetBucket(old.hashCode);
            ref var entry = ref entries[count_++];
            entry = old;
            entry.next = bucket - 1;
            bucket = count_;
        }
        ZArrayPool<int>.Shared.Recycle(oldBuckets);
        Recycle(oldEntries, oldCount);
    }

    /// <summary>Gives the storage back, and with it all entries.</summary>
    internal void Release()
    {
        if (buckets_ != null)
        {
            ZArrayPool<int>.Shared.Return(ref buckets_);
            Recycle(entries_!, count_);
            entries_ = null;
        }
        bucketsLen_ = 0;
        Restart();
    }

    // Spare arrays must keep nothing alive; what holds no references may stay as it is.
    static void Recycle(Entry[] entries, int used)
    {
        if (RuntimeHelpers.IsReferenceOrContainsReferences<Entry>())
            Array.Clear(entries, 0, used);
        ZArrayPool<Entry>.Shared.Recycle(entries);
    }

    internal static void CheckRoom<T>(T[] array, int index, int count)
    {
        ArgumentNullException.ThrowIfNull(array);
        ArgumentOutOfRangeException.ThrowIfNegative(index);
        ArgumentOutOfRangeException.ThrowIfNegative(count);
        if (array.Length - index < count)
            throw new ArgumentException(null);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal ref int GetBucket(int hashCode) =>
        ref buckets_![HashHelpers.Remainder((uint)hashCode, (uint)bucketsLen_, divider)];

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static int GetHashCode(IEqualityComparer<TKey>? comparer, TKey key)
    {
        if (typeof(TKey).IsValueType && comparer == null)
            return key!.GetHashCode() & int.MaxValue;
        return key == null ? 0 : comparer!.GetHashCode(key) & int.MaxValue;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static bool AreEqual(IEqualityComparer<TKey>? comparer, TKey stored, TKey sought) =>
        typeof(TKey).IsValueType && comparer == null
            ? EqualityComparer<TKey>.Default.Equals(stored, sought)
            : comparer!.Equals(stored, sought);
}
