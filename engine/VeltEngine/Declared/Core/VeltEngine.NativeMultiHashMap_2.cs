/*
 * Disposable map in which one key may hold several values, so reads count or enumerate them
 * instead of returning one.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public struct NativeMultiHashMap<K, V> : IDisposable where K : unmanaged, IEquatable<K> where V : unmanaged
{
    public NativeMultiHashMap(int capacity, Allocator a) { }
    public readonly int Count => throw null!;
    public readonly bool IsCreated => throw null!;
    public readonly void Add(K k, V v) => throw null!;
    public readonly int CountOf(K k) => throw null!;
    public readonly IEnumerable<V> ValuesOf(K k) => throw null!;
    /// <summary>
    /// Takes only the key; there is no overload for removing a single value.
    /// </summary>
    public readonly void Remove(K k) => throw null!;
    public readonly void Clear() => throw null!;
    public readonly ParallelWriter AsParallel() => throw null!;
    public void Dispose() => throw null!;
    /// <summary>
    /// Add returns nothing, unlike NativeHashMap's TryAdd, as a repeated key is legitimate here.
    /// </summary>
    public readonly struct ParallelWriter { public void Add(K k, V v) => throw null!; }
}
