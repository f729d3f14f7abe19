using System.Runtime.CompilerServices;

namespace DAraz.Pool.Collections;

/// <summary>The idle segments of one element type. Their arrays lie in the array pool meanwhile.</summary>
public sealed class BufferSegmentPool<T>
{
    const int MinArrayLength = 512;

    readonly Lock lock_ = new();
    BufferSegment<T>? _head;

    public BufferSegment<T> Get(ZArrayPool<T>? allocator, int minSize)
    {
        BufferSegment<T>? segment;
        lock (lock_)
        {
            segment = _head;
            _head = segment?.Next;
        }
        segment ??= new();
        segment.ResetBuffer(Allocate(allocator, minSize));
        return segment;
    }

    public void Put(ZArrayPool<T>? allocator, BufferSegment<T> segment)
    {
        Free(allocator, segment.Buffer);
        segment.Clear();
        lock (lock_)
        {
            segment.SetNext(_head);
            _head = segment;
        }
    }

    public static T[] Allocate(ZArrayPool<T>? arrayPool, int minSize) =>
        arrayPool?.Rent(Math.Max(minSize, MinArrayLength)) ?? new T[Math.Max(minSize, 1)];

    public static void Free(ZArrayPool<T>? arrayPool, T[]? array) =>
        arrayPool?.Recycle(array, RuntimeHelpers.IsReferenceOrContainsReferences<T>());
}
