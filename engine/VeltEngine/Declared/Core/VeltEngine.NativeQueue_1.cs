/*
 * Disposable queue of unmanaged values, with a writer type for parallel enqueues.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public struct NativeQueue<T> : IDisposable where T : unmanaged
{
    public NativeQueue(Allocator a) { }
    public readonly int Count => throw null!;
    public readonly bool IsCreated => throw null!;
    public readonly void Enqueue(T v) => throw null!;
    /// <summary>
    /// The bool reports an empty queue, so a default value in v is not mistaken for an item.
    /// </summary>
    public readonly bool TryDequeue(out T v) => throw null!;
    public readonly void Clear() => throw null!;
    public readonly ParallelWriter AsParallel() => throw null!;
    public void Dispose() => throw null!;
    public readonly struct ParallelWriter { public void Enqueue(T v) => throw null!; }
}
