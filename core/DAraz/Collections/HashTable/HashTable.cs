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

    const int MaxIdleSize = 128;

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

    bool UsesOwnEquality
    {
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        get => typeof(TKey).IsValueType && comparer_ == null;
    }

    public int Count => count_ - freeCount_;

    /// <summary>Makes an empty table ready for this many entries. Storage that it still has from earlier use serves if it is large enough.</summary>
    internal void Initialize(int capacity)
    {
        var size = HashHelpers.GetPrime(capacity);
        // Somebody may have written to it after giving it back.
        if (count_ > 0)
            Reset();
        if (bucketsLen_ >= size)
            return;
        Release();
        SetSize(size);
        buckets_ = ZArrayPool<int>.Shared.Rent(bucketsLen_, true);
        entries_ = ZArrayPool<Entry>.Shared.Rent(bucketsLen_);
    }

    /// <summary>Empties a table that goes back to its pool. Only small storage stays with it.</summary>
    internal void OnIdle()
    {
        if (bucketsLen_ > MaxIdleSize)
            Release();
        else if (count_ > 0)
            Reset();
        version_ = 0;
        comparer_ = null;
    }

    void SetSize(int size)
    {
        bucketsLen_ = size;
        divider = HashHelpers.GetDivider(size);
    }

    /// <summary>The entry of the key, a null reference when there is none.</summary>
    internal ref Entry Find(TKey key)
    {
        if (UsesOwnEquality)
            return ref Find(key, default(OwnEquality<TKey>));
        return ref Find(key, new GivenEquality<TKey>(comparer_));
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    ref Entry Find<TEquality>(TKey key, TEquality equality) where TEquality : struct, IEqualityComparer<TKey>
    {
        if (count_ > 0)
        {
            var hashCode = equality.GetHashCode(key!) & int.MaxValue;
            var i = GetBucket(hashCode) - 1;
            var entries = entries_!;
            while ((uint)i < (uint)entries.Length)
            {
                ref var entry = ref entries[i];
                if (entry.hashCode == hashCode && equality.Equals(entry.key, key))
                    return ref entry;
                i = entry.next;
            }
        }
        return ref Unsafe.NullRef<Entry>();
    }

    /// <summary>The value of the key, whose entry is made if there is none. The caller then stores the value.</summary>
    internal ref TValue FindOrAdd(TKey key, out bool exists)
    {
        if (UsesOwnEquality)
            return ref FindOrAdd(key, default(OwnEquality<TKey>), out exists);
        return ref FindOrAdd(key, new GivenEquality<TKey>(comparer_), out exists);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    ref TValue FindOrAdd<TEquality>(TKey key, TEquality equality, out bool exists) where TEquality : struct, IEqualityComparer<TKey>
    {
        if (buckets_ == null)
            Initialize(0);
        var entries = entries_!;
        var hashCode = equality.GetHashCode(key!) & int.MaxValue;
        ref var bucket = ref GetBucket(hashCode);
        var i = bucket - 1;
        while ((uint)i < (uint)entries.Length)
        {
            ref var entry = ref entries[i];
            if (entry.hashCode == hashCode && equality.Equals(entry.key, key))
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
    internal bool Take(TKey key, out TValue value) =>
        UsesOwnEquality
            ? Take(key, default(OwnEquality<TKey>), out value)
            : Take(key, new GivenEquality<TKey>(comparer_), out value);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    bool Take<TEquality>(TKey key, TEquality equality, out TValue value) where TEquality : struct, IEqualityComparer<TKey>
    {
        if (count_ > 0)
        {
            var entries = entries_!;
            var hashCode = equality.GetHashCode(key!) & int.MaxValue;
            ref var bucket = ref GetBucket(hashCode);
            var last = -1;
            var i = bucket - 1;
            while ((uint)i < (uint)entries.Length)
            {
                ref var entry = ref entries[i];
                if (entry.hashCode == hashCode && equality.Equals(entry.key, key))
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
        ClearEntries(entries_!, count_);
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
        ClearEntries(oldEntries, oldCount);
        ZArrayPool<Entry>.Shared.Recycle(oldEntries);
    }

    /// <summary>Gives the storage back, and with it all entries.</summary>
    internal void Release()
    {
        if (buckets_ != null)
        {
            ZArrayPool<int>.Shared.Return(ref buckets_);
            ClearEntries(entries_!, count_);
            ZArrayPool<Entry>.Shared.Return(ref entries_);
        }
        bucketsLen_ = 0;
        Restart();
    }

    // Unused places must keep nothing alive; what holds no references may stay as it is.
    static void ClearEntries(Entry[] entries, int used)
    {
        if (RuntimeHelpers.IsReferenceOrContainsReferences<Entry>())
            Array.Clear(entries, 0, used);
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
}
