/*
 * Disposable array of unmanaged elements, reachable by index, pointer, span or enumerator.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public unsafe struct NativeArray<T> : IDisposable, IEnumerable<T> where T : unmanaged
{
    public NativeArray(int length, Allocator a) { }
    public NativeArray(ReadOnlySpan<T> source, Allocator a) { }
    public readonly int Length => throw null!;
    public readonly bool IsCreated => throw null!;
    /// <summary>
    /// The ref return gives callers the element itself, not a copy.
    /// </summary>
    public ref T this[int i] => throw null!;
    public readonly T* Pointer => throw null!;
    public readonly Span<T> AsSpan() => throw null!;
    public void Dispose() => throw null!;
    public readonly IEnumerator<T> GetEnumerator() => throw null!;
    /// <summary>
    /// Forwards to the generic enumerator, so both foreach paths see the same sequence.
    /// </summary>
    readonly IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
