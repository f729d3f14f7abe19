namespace VeltEngine;

/// <summary>
/// The hash table behind the native maps and sets: entries in one array, chained by bucket. A key may stand in it
/// several times; who wants it once asks first.
/// </summary>
unsafe struct NativeTable<K, V> where K : unmanaged, IEquatable<K> where V : unmanaged
{
    const int End = -1, Freed = -3;

    public struct Entry
    {
        /// <summary>The next entry of the bucket, or <see cref="End"/>; a free entry holds the next free one, subtracted from <see cref="Freed"/>.</summary>
        public int Next;
        public K Key;
        public V Value;

        public readonly bool IsFree => Next < End;
    }

    struct State
    {
        public Entry* Entries;
        public int* Buckets;
        public int Capacity, Shift, Used, Free, Count, Guard;
        public Allocator Allocator;
    }

    State* state;

    public NativeTable(int capacity, Allocator a)
    {
        state = NativeHeap.Alloc<State>(1, a);
        *state = new() { Allocator = a, Free = End };
        Resize(capacity);
    }

    public readonly bool IsCreated => state != null;
    public readonly int Count => state->Count;

    /// <summary>Entries up to here are taken or free again.</summary>
    public readonly int Used => state->Used;
    public readonly ref int Guard => ref state->Guard;
    public readonly ref Entry this[int entry] => ref state->Entries[entry];

    /// <summary>The first entry with the key, or -1.</summary>
    public readonly int Find(in K key) => FindFrom(state->Buckets[BucketOf(key)], key);

    public readonly int FindNext(int entry, in K key) => FindFrom(state->Entries[entry].Next, key);

    /// <summary>Gives the new entry.</summary>
    public readonly int Insert(K key, V value)
    {
        int entry;
        if (state->Free != End)
        {
            entry = state->Free;
            state->Free = Freed - state->Entries[entry].Next;
        }
        else
        {
            if (state->Used == state->Capacity)
                Resize(state->Capacity * 2);
            entry = state->Used++;
        }
        ref var bucket = ref state->Buckets[BucketOf(key)];
        state->Entries[entry] = new() { Next = bucket, Key = key, Value = value };
        bucket = entry;
        state->Count++;
        return entry;
    }

    /// <summary>Removes every entry with the key.</summary>
    public readonly bool Remove(K key)
    {
        var before = state->Count;
        for (var link = &state->Buckets[BucketOf(key)]; *link != End;)
        {
            var entry = *link;
            if (!state->Entries[entry].Key.Equals(key))
            {
                link = &state->Entries[entry].Next;
                continue;
            }
            *link = state->Entries[entry].Next;
            state->Entries[entry].Next = Freed - state->Free;
            state->Free = entry;
            state->Count--;
        }
        return state->Count < before;
    }

    public readonly void Clear()
    {
        new Span<int>(state->Buckets, state->Capacity).Fill(End);
        (state->Used, state->Count, state->Free) = (0, 0, End);
    }

    public void Dispose()
    {
        if (state == null)
            return;
        NativeHeap.Free(state->Entries, state->Allocator);
        NativeHeap.Free(state->Buckets, state->Allocator);
        NativeHeap.Free(state, state->Allocator);
        state = null;
    }

    readonly int FindFrom(int entry, in K key)
    {
        while (entry != End && !state->Entries[entry].Key.Equals(key))
            entry = state->Entries[entry].Next;
        return entry;
    }

    // Fibonacci hashing: keys with a common step would otherwise share few buckets.
    readonly int BucketOf(in K key) => (int)((uint)key.GetHashCode() * 2654435769u >> state->Shift);

    /// <summary>Only called while no entry is free.</summary>
    readonly void Resize(int capacity)
    {
        capacity = (int)System.Numerics.BitOperations.RoundUpToPowerOf2((uint)Math.Max(capacity, 8));
        state->Entries = NativeHeap.Move(state->Entries, state->Used, capacity, state->Allocator);
        NativeHeap.Free(state->Buckets, state->Allocator);
        state->Buckets = NativeHeap.Alloc<int>(capacity, state->Allocator);
        state->Capacity = capacity;
        state->Shift = 32 - System.Numerics.BitOperations.Log2((uint)capacity);
        new Span<int>(state->Buckets, capacity).Fill(End);
        for (var i = 0; i < state->Used; i++)
        {
            ref var bucket = ref state->Buckets[BucketOf(state->Entries[i].Key)];
            state->Entries[i].Next = bucket;
            bucket = i;
        }
    }
}
