/*
 * Disposable list of unmanaged elements with a settable Length and a separate writer for parallel
 * adds.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public struct NativeList<T> : IDisposable where T : unmanaged
{
    public NativeList(int capacity, Allocator a) { }
    public int Length { readonly get => throw null!; set => throw null!; }
    public readonly int Capacity => throw null!;
    public readonly bool IsCreated => throw null!;
    /// <summary>
    /// The ref return lets a caller change one field of an element in place.
    /// </summary>
    public ref T this[int i] => throw null!;
    /// <summary>
    /// in passes large elements by reference while keeping the method from assigning to the
    /// caller's variable.
    /// </summary>
    public readonly void Add(in T v) => throw null!;
    public readonly void RemoveAt(int i) => throw null!;
    public readonly void RemoveAtSwapBack(int i) => throw null!;
    public readonly void Clear() => throw null!;
    public readonly Span<T> AsSpan() => throw null!;
    public readonly ParallelWriter AsParallel() => throw null!;
    public void Dispose() => throw null!;
    public readonly struct ParallelWriter { public void Add(in T v) => throw null!; }
}
