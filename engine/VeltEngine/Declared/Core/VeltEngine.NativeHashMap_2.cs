/*
 * Disposable map from unmanaged keys to unmanaged values, with a narrower writer type for parallel
 * adds.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public struct NativeHashMap<K, V> : IDisposable where K : unmanaged, IEquatable<K> where V : unmanaged
{
    public NativeHashMap(int capacity, Allocator a) { }
    public readonly int Count => throw null!;
    public readonly bool IsCreated => throw null!;
    public V this[K k] { readonly get => throw null!; set => throw null!; }
    public readonly void Add(K k, V v) => throw null!;
    public readonly bool TryAdd(K k, V v) => throw null!;
    /// <summary>
    /// The bool tells a missing key apart from a stored default value such as 0.
    /// </summary>
    public readonly bool TryGetValue(K k, out V v) => throw null!;
    public readonly bool ContainsKey(K k) => throw null!;
    public readonly bool Remove(K k) => throw null!;
    public readonly void Clear() => throw null!;
    /// <summary>
    /// Takes an Allocator of its own, because the result is a separate NativeArray with its own
    /// Dispose.
    /// </summary>
    public readonly NativeArray<K> GetKeys(Allocator a) => throw null!;
    public readonly NativeArray<V> GetValues(Allocator a) => throw null!;
    public readonly ParallelWriter AsParallel() => throw null!;
    public void Dispose() => throw null!;
    /// <summary>
    /// Offers TryAdd alone, so code holding a writer cannot read, remove or clear.
    /// </summary>
    public readonly struct ParallelWriter { public bool TryAdd(K k, V v) => throw null!; }
}
