/*
 * Wraps a pointer, a length and an allocator around one block from NativeHeap. The indexer, AsSpan
 * and the enumerator all reach into that block directly, so a write through one copy shows in the
 * others, and spans or references taken from it must not be used once the memory is gone.
 */
using System.Collections;

namespace VeltEngine;

/// <summary>A fixed number of elements outside the managed heap, zero at first. Copies share them; dispose one copy only.</summary>
public unsafe struct NativeArray<T> : IDisposable, IEnumerable<T> where T : unmanaged
{
    readonly Allocator allocator;
    readonly int length;
    T* items;

    public NativeArray(int length, Allocator a)
    {
        (allocator, this.length) = (a, length);
        items = NativeHeap.AllocZeroed<T>(length, a);
    }

    public NativeArray(ReadOnlySpan<T> source, Allocator a)
    {
        (allocator, length) = (a, source.Length);
        // This memory is not cleared, because the copy below overwrites every element.
        items = NativeHeap.Alloc<T>(length, a);
        source.CopyTo(AsSpan());
    }

    public readonly int Length => length;
    public readonly bool IsCreated => items != null;
    public readonly T* Pointer => items;

    public readonly ref T this[int i]
    {
        get
        {
            // Checked in DEBUG builds only; otherwise a wrong index reaches foreign memory.
            NativeHeap.CheckIndex(i, length);
            return ref items[i];
        }
    }

    public readonly Span<T> AsSpan() => new(items, length);

    public void Dispose()
    {
        NativeHeap.Free(items, allocator);
        // Only this copy forgets the block. A second Dispose on it does nothing, since the default
        // allocator is Frame, whose memory Free leaves alone.
        this = default;
    }

    public readonly Enumerator GetEnumerator() => new(this);
    readonly IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();
    readonly IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public struct Enumerator(NativeArray<T> array) : IEnumerator<T>
    {
        /// <summary>
        /// Stands before the first element, so MoveNext has to come before Current.
        /// </summary>
        int index = -1;

        public readonly T Current => array[index];
        readonly object IEnumerator.Current => Current;

        public bool MoveNext() => ++index < array.Length;
        public void Reset() => index = -1;
        public readonly void Dispose() { }
    }
}
