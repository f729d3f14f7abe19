/*
 * A ring buffer: First marks the oldest item, Count says how many there are, and Enqueue and
 * TryDequeue wrap positions with Mask. All of it lives in one native State, so copies see the same
 * queue and readonly methods can change it. A full ring is moved by Grow into twice the room.
 */
namespace VeltEngine;

/// <summary>A queue outside the managed heap. Copies share it; dispose one copy only.</summary>
public unsafe struct NativeQueue<T> : IDisposable where T : unmanaged
{
    struct State
    {
        public T* Items;
        public int First, Count, Mask, Guard;
        public Allocator Allocator;
    }

    State* state;

    public NativeQueue(Allocator a)
    {
        // Must be a power of two for Mask to wrap: 16 gives 15, and position 17 becomes 1.
        const int capacity = 16;
        state = NativeHeap.Alloc<State>(1, a);
        *state = new() { Items = NativeHeap.Alloc<T>(capacity, a), Mask = capacity - 1, Allocator = a };
    }

    public readonly int Count => state->Count;
    public readonly bool IsCreated => state != null;

    public readonly void Enqueue(T v)
    {
        if (state->Count > state->Mask)
            Grow();
        state->Items[state->First + state->Count++ & state->Mask] = v;
    }

    public readonly bool TryDequeue(out T v)
    {
        if (state->Count == 0)
        {
            v = default;
            return false;
        }
        v = state->Items[state->First];
        state->First = state->First + 1 & state->Mask;
        state->Count--;
        return true;
    }

    public readonly void Clear() => (state->First, state->Count) = (0, 0);
    public readonly ParallelWriter AsParallel() => new(this);

    public void Dispose()
    {
        if (state == null)
            return;
        NativeHeap.Free(state->Items, state->Allocator);
        // Freed last, since the line before still reads the items and the allocator from it.
        NativeHeap.Free(state, state->Allocator);
        state = null;
    }

    /// <summary>
    /// Runs only when the ring is full, so every slot is live: with capacity 16 and First 5, slots
    /// 5 to 15 move to 0 to 10, then slots 0 to 4 to 11 to 15.
    /// </summary>
    readonly void Grow()
    {
        var capacity = state->Mask + 1;
        var items = NativeHeap.Alloc<T>(capacity * 2, state->Allocator);
        var head = capacity - state->First;
        new ReadOnlySpan<T>(state->Items + state->First, head).CopyTo(new(items, head));
        new ReadOnlySpan<T>(state->Items, state->First).CopyTo(new(items + head, state->First));
        NativeHeap.Free(state->Items, state->Allocator);
        state->Items = items;
        state->First = 0;
        state->Mask = capacity * 2 - 1;
    }

    public readonly struct ParallelWriter(NativeQueue<T> queue)
    {
        public void Enqueue(T v)
        {
            // Orders parallel writers among themselves only; TryDequeue, Clear and the queue's own
            // Enqueue do not take the guard.
            NativeHeap.Enter(ref queue.state->Guard);
            queue.Enqueue(v);
            NativeHeap.Leave(ref queue.state->Guard);
        }
    }
}
