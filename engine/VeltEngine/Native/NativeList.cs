/*
 * Holds just a pointer to a State block, so copies see the same items, length and capacity even
 * after growth has moved the items. State and items come from the same allocator and are released
 * together. Growth leaves spans and references taken earlier pointing at the old items, so they
 * must be fetched again after anything that may add elements.
 */
namespace VeltEngine;

/// <summary>A growing list outside the managed heap. Copies share it; dispose one copy only.</summary>
public unsafe struct NativeList<T> : IDisposable where T : unmanaged
{
    struct State
    {
        public T* Items;
        public int Length, Capacity, Guard;
        public Allocator Allocator;
    }

    State* state;

    public NativeList(int capacity, Allocator a)
    {
        capacity = Math.Max(capacity, 4);
        // The block comes uncleared; the assignment below sets all of it, with Guard at 0 for an
        // open lock.
        state = NativeHeap.Alloc<State>(1, a);
        *state = new() { Items = NativeHeap.Alloc<T>(capacity, a), Capacity = capacity, Allocator = a };
    }

    /// <summary>New elements are zero.</summary>
    public readonly int Length
    {
        get => state->Length;
        set
        {
            ArgumentOutOfRangeException.ThrowIfNegative(value);
            if (value > state->Capacity)
                Grow(value);
            // Places past the old length may still hold removed elements. After Clear on a list of
            // five, setting Length to 5 gives five zeros, not the old values.
            if (value > state->Length)
                new Span<T>(state->Items + state->Length, value - state->Length).Clear();
            state->Length = value;
        }
    }

    public readonly int Capacity => state->Capacity;
    public readonly bool IsCreated => state != null;

    public readonly ref T this[int i]
    {
        get
        {
            // Checked against Length, not Capacity, and in DEBUG builds only.
            NativeHeap.CheckIndex(i, state->Length);
            return ref state->Items[i];
        }
    }

    public readonly void Add(in T v)
    {
        var value = v;   // it may lie in the list that grows
        if (state->Length == state->Capacity)
            Grow(state->Length + 1);
        state->Items[state->Length++] = value;
    }

    public readonly void RemoveAt(int i)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)i, (uint)state->Length, nameof(i));
        // Moves the tail down by one, which CopyTo does correctly though the ranges overlap: a, b,
        // c, d without index 1 becomes a, c, d. Length must drop afterwards, as AsSpan depends on
        // it.
        AsSpan()[(i + 1)..].CopyTo(AsSpan()[i..]);
        state->Length--;
    }

    /// <summary>Puts the last element into the gap.</summary>
    public readonly void RemoveAtSwapBack(int i)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)i, (uint)state->Length, nameof(i));
        // Takes constant time but changes the order: a, b, c, d without index 1 becomes a, d, c.
        // The last element is simply copied onto itself.
        state->Items[i] = state->Items[--state->Length];
    }

    public readonly void Clear() => state->Length = 0;
    public readonly Span<T> AsSpan() => new(state->Items, state->Length);
    public readonly ParallelWriter AsParallel() => new(this);

    public void Dispose()
    {
        if (state == null)
            return;
        // State goes last, because it holds the items' pointer and the allocator.
        NativeHeap.Free(state->Items, state->Allocator);
        NativeHeap.Free(state, state->Allocator);
        state = null;
    }

    readonly void Grow(int needed)
    {
        // Doubling keeps repeated adding cheap: a full list of 4 grows to 8. A larger request
        // wins, so Length = 20 gives 20.
        var capacity = Math.Max(needed, state->Capacity * 2);
        state->Items = NativeHeap.Move(state->Items, state->Length, capacity, state->Allocator);
        state->Capacity = capacity;
    }

    public readonly struct ParallelWriter(NativeList<T> list)
    {
        public void Add(in T v)
        {
            // The guard lies in the shared State, so writers made from different copies exclude
            // each other. Add on the list itself takes no lock.
            NativeHeap.Enter(ref list.state->Guard);
            list.Add(v);
            NativeHeap.Leave(ref list.state->Guard);
        }
    }
}
