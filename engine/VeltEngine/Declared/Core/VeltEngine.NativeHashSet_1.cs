/*
 * Disposable set of unmanaged values that compare through IEquatable, with a separate writer for
 * parallel adds.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public struct NativeHashSet<T> : IDisposable where T : unmanaged, IEquatable<T>
{
    public NativeHashSet(int capacity, Allocator a) { }
    public readonly int Count => throw null!;
    public readonly bool IsCreated => throw null!;
    /// <summary>
    /// The bool result lets a caller test and insert in one call.
    /// </summary>
    public readonly bool Add(T v) => throw null!;
    public readonly bool Contains(T v) => throw null!;
    public readonly bool Remove(T v) => throw null!;
    public readonly void Clear() => throw null!;
    public readonly ParallelWriter AsParallel() => throw null!;
    public void Dispose() => throw null!;
    /// <summary>
    /// Lookup and removal stay with the set itself.
    /// </summary>
    public readonly struct ParallelWriter { public bool Add(T v) => throw null!; }
}
